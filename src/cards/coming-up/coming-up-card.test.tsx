import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { GetDailyForecastDocument } from '@/graphql/documents';
import { useLocationScreenWeatherQuery } from '@/pager/location-screen-context';
import { findFieldProblems, renderCard } from '@/testing';
import { ZAnalytics } from '@packages/analytics';
import { ComingUpCard } from '.';

const documents = [GetDailyForecastDocument];
const ComingUp = () => <ComingUpCard {...useLocationScreenWeatherQuery(GetDailyForecastDocument)} />;

it('tolerates every missing field', async () => {
  // The title is never shown without the headline.
  expect(await findFieldProblems(<ComingUp />, { documents })).toEqual([
    'forecasts.daily.headlineText = null loses "COMING UP"',
    'forecasts.daily.headlineText = "" loses "COMING UP"',
  ]);
});

it('expands days independently, except the static ones, and logs each expansion', async () => {
  const logEvent = vi.fn<(event: { params: object }) => void>();
  ZAnalytics.setLogger({ logEvent });
  await renderCard(<ComingUp />, { documents });
  const days = screen.getAllByRole('button');
  expect(days).toHaveLength(6);
  expect(screen.getAllByTestId(/^coming-up-day-/)).toHaveLength(9);
  const listOpen = () =>
    days.flatMap((day, index) => (day.getAttribute('aria-expanded') === 'true' ? index : []));
  const press = (index: number) => act(async () => fireEvent.click(days[index]!));

  await press(2);
  await press(4);
  expect(listOpen()).toEqual([2, 4]);
  expect(screen.getAllByRole('img', { name: /at 12 AM$/ })).toHaveLength(2);
  await press(2);
  expect(listOpen()).toEqual([4]);
  await waitFor(() => expect(screen.getAllByRole('img', { name: /at 12 AM$/ })).toHaveLength(1));

  expect(logEvent.mock.calls.map(([{ params }]) => params)).toMatchObject([
    { zEventDescription: 'date_range_tap', zLinkText: 'day-2', zLinkPosition: 3 },
    { zEventDescription: 'date_range_tap', zLinkText: 'day-4', zLinkPosition: 5 },
  ]);
});
