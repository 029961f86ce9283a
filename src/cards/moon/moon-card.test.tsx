import { screen } from '@testing-library/react';
import { GetMoonDocument } from '@/graphql/documents';
import { findFieldProblems, renderCard } from '@/testing';
import { MoonCard } from '.';

const flags = vi.hoisted(() => ({ clickthroughConditionsEnabled: true }));
vi.mock('@/core/features', () => ({ useFeatures: () => flags }));
vi.mock('expo-router', () => ({ default: { useRouter: () => ({}) } }));

const documents = [GetMoonDocument];
function noRise(data: any) {
  data.zarvoWeatherData.forecasts.today.dayTime.moonRiseTimeText = null;
}

it('tolerates every missing field', async () => {
  expect(await findFieldProblems(<MoonCard />, { documents })).toEqual([]);
});

it('makes its header a button only when details are enabled', async () => {
  const { unmount } = await renderCard(<MoonCard />, { documents, change: noRise });
  expect(screen.getByRole('button').getAttribute('aria-label')).toMatch(/^Moon, \w+ \w+, \w+ moon /);
  expect(screen.getAllByRole('img').map((fact) => fact.getAttribute('aria-label'))).toEqual([
    expect.stringMatching(/^Moonset, /),
    expect.stringMatching(/^Illumination, /),
  ]);
  unmount();

  flags.clickthroughConditionsEnabled = false;
  await renderCard(<MoonCard />, { documents });
  expect(screen.queryByRole('button')).toBeNull();
  expect(screen.getByRole('heading')).toBeTruthy();
});

it.each([
  [0, 0],
  [-0.5, 1],
])('at latitude %d rotates %d images', async (latitude, count) => {
  const { container } = await renderCard(<MoonCard />, {
    documents,
    coordinates: { latitude, longitude: 0 },
  });
  const rotated = [...container.querySelectorAll('*')].filter((element) =>
    getComputedStyle(element).transform.includes('180deg'),
  );
  expect(rotated).toHaveLength(count);
});
