/*
 * Checks when the onboarding background plays its clip and when it leaves only the poster. The
 * asset lookup and the reduced motion setting are mocked through hoisted objects that a test can
 * change between renders. show renders the component, waits for the lookup and returns the video
 * element, or null when there is none.
 */
import { act, render } from '@testing-library/react';
import { switchApplication } from '@packages/platform/testing';
import { OnboardingBackgroundVideo } from './onboarding-background';

const files = vi.hoisted(() => ({ getBundledFileUri: vi.fn<(file: number) => Promise<string>>() }));
vi.mock('@packages/platform/bundled-file', () => files);
const motion = vi.hoisted(() => ({ isReduced: false }));
vi.mock('@packages/platform/accessibility', async (original) => ({
  ...(await original<object>()),
  useReduceMotion: () => motion.isReduced,
}));

/**
 * Spied on the prototype, because the video element does not exist until the lookup has resolved.
 */
const play = vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue();
const pause = vi.spyOn(HTMLMediaElement.prototype, 'pause').mockReturnValue();

async function show() {
  const { container } = render(<OnboardingBackgroundVideo source={1} posterSource={{ uri: 'poster.jpg' }} />);
  // An empty async act lets the mocked lookup settle and its result render. Without it the query
  // below would run too early.
  await act(async () => {});
  expect(container.innerHTML).toContain('poster.jpg');
  return container.querySelector('video');
}

beforeEach(() => void files.getBundledFileUri.mockReset().mockResolvedValue('clip.webm'));

it('plays only in the foreground', async () => {
  const video = await show();
  expect(video?.getAttribute('src')).toBe('clip.webm');
  expect(play).toHaveBeenCalledTimes(1);
  await act(async () => switchApplication('hidden'));
  expect(pause).toHaveBeenCalledTimes(1);
  await act(async () => switchApplication('visible'));
  expect(play).toHaveBeenCalledTimes(2);
});

it('shows only the poster when motion is reduced or the clip fails to load', async () => {
  motion.isReduced = true;
  expect(await show()).toBeNull();
  // Reduced motion leaves the clip component unmounted, so its asset is not even looked up.
  expect(files.getBundledFileUri).not.toHaveBeenCalled();

  motion.isReduced = false;
  files.getBundledFileUri.mockRejectedValue(new Error('disk full'));
  expect(await show()).toBeNull();
  expect(window.phone!.log.at(-1)).toMatchObject({
    detail: { attributes: { feature: 'onboarding', stage: 'background-video-asset-load' } },
  });
});
