import { fireEvent, screen } from '@testing-library/react';
import { GetAssortedConditionsDocument } from '@/graphql/documents';
import { findFieldProblems, renderCard } from '@/testing';
import { ZAnalytics } from '@packages/analytics';
import { AssortedConditionsCard } from '.';

const spies = vi.hoisted(() => ({
  push: vi.fn<(route: { params: object }) => void>(),
  features: { clickthroughConditionsEnabled: true },
}));
vi.mock('@/core/features', () => ({ useFeatures: () => spies.features }));
vi.mock('expo-router', () => ({ default: { router: spies } }));

const documents = [GetAssortedConditionsDocument];

it('drops only the tile whose displayText is missing', async () => {
  const problems = await findFieldProblems(<AssortedConditionsCard />, { documents });
  expect([...new Set(problems.map((problem) => problem.replace(/ = .* loses .*/, '')))]).toEqual(
    ['wind', 'humidity', 'uvIndex', 'visibility'].map((name) => `conditions.${name}.displayText`),
  );
});

it('opens the details from a tile, unless details are disabled', async () => {
  ZAnalytics.setLogger({ logEvent() {} });
  const { unmount } = await renderCard(<AssortedConditionsCard />, { documents });
  fireEvent.click(screen.getAllByRole('button')[2]!);
  expect(spies.push.mock.lastCall?.[0].params).toMatchObject({ condition: 'uvIndex' });
  unmount();

  spies.features.clickthroughConditionsEnabled = false;
  await renderCard(<AssortedConditionsCard />, { documents });
  expect(screen.queryAllByRole('button')).toEqual([]);
  expect(screen.getByRole('img', { name: /%/ })).toBeTruthy();
});
