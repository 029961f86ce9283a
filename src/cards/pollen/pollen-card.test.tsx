import { act, fireEvent, screen } from '@testing-library/react';
import { stubLayout } from '@/core/testing';
import { GetPollenDocument } from '@/graphql/documents';
import { ZAnalytics } from '@analytics';
import { findFieldProblems, renderCard } from '../testing';
import { PollenCard } from '.';

vi.mock('expo-router', () => ({ default: { useRouter: () => ({}) } }));

const documents = [GetPollenDocument];
const logEvent = vi.fn<(event: { params: object }) => void>();
const getSelected = () => screen.getByRole('tab', { selected: true }).textContent;

beforeEach(() => {
  logEvent.mockClear();
  ZAnalytics.setLogger({ logEvent });
});

/** Each tab is 100 points wide. */
beforeEach(() => stubLayout(() => new DOMRect(0, 0, 300, 40)));

it('bears every missing field', { timeout: 60_000 }, async () => {
  // Without a forecast there is a message in place of the kinds.
  const troubles = await findFieldProblems(<PollenCard />, { documents });
  expect(troubles.filter((trouble) => !trouble.endsWith(' loses "Pollen"'))).toEqual([]);
});

it('shows the plants of the kind that is chosen by its tab or its ring, and reports the choice', async () => {
  await renderCard(<PollenCard />, { documents });
  expect(getSelected()).toBe('Weed');
  fireEvent.click(screen.getByRole('tab', { name: 'Tree' }));
  expect(screen.getByRole('button', { name: /^Pollen, .*Birch, / })).toBeTruthy();
  fireEvent.click(screen.getByRole('button', { name: /^Grass pollen, / }));
  expect(getSelected()).toBe('Grass');
  expect(logEvent.mock.calls.map(([{ params }]) => params)).toMatchObject([
    { zEventDescription: 'tab_tap', zModuleName: 'pollen', zLinkText: 'tree', zLinkPosition: 2 },
    { zLinkText: 'grass', zLinkPosition: 3 },
  ]);
});

it('lists the kinds with their levels in large text, and keeps the chosen one', async () => {
  await renderCard(<PollenCard />, { documents });
  fireEvent.click(screen.getByRole('tab', { name: 'Tree' }));
  act(() => window.phone?.change({ fontScale: 1.6 }));
  expect(screen.getByRole('tab', { selected: true }).getAttribute('aria-label')).toMatch(/^Tree pollen, /);
  expect(screen.queryByRole('button', { name: /^Tree pollen, / })).toBeNull();
  act(() => window.phone?.change({ fontScale: 1 }));
});

it.each([
  ['takes the pill to the nearest tab', 120, 'Tree'],
  ['goes no further than the last one', 900, 'Grass'],
  ['lets it snap back from near by', 40, 'Weed'],
])('a finger on the toggle %s, and reports nothing', async (_, way, kind) => {
  await renderCard(<PollenCard />, { documents });
  // The gesture is attached in the next turn.
  await act(() => new Promise((resolve) => setTimeout(resolve)));
  const toggle = screen.getByRole('tablist');
  const send = (type: string, clientX: number) =>
    act(async () => {
      const finger = { clientX, clientY: 20, pointerId: 1, pointerType: 'touch', button: 0, bubbles: true };
      toggle.dispatchEvent(new PointerEvent(type, finger));
    });
  await send('pointerdown', 50);
  for (const part of [0.25, 0.5, 0.75, 1]) await send('pointermove', 50 + way * part);
  await send('pointerup', 50 + way);
  expect(getSelected()).toBe(kind);
  expect(logEvent).not.toHaveBeenCalled();
});
