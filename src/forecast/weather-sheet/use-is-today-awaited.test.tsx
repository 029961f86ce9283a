import { act, screen } from '@testing-library/react';
import { ComingUpCard } from '@/cards/coming-up';
import { TodayForecast } from '@/cards/today-forecast';
import { GetDailyForecastDocument } from '@/graphql/documents';
import { useLocationScreenWeatherQuery } from '@/pager/location-screen-context';
import { renderCard } from '@/testing';
import { switchApplication } from '@packages/platform/testing';
import { useIsTodayAwaited } from './use-is-today-awaited';

function Cards() {
  const { data, variables } = useLocationScreenWeatherQuery(GetDailyForecastDocument);
  const isTodayAwaited = useIsTodayAwaited(variables);
  return (
    <>
      <section>
        <TodayForecast data={data} isAwaited={isTodayAwaited} />
      </section>
      <ComingUpCard data={data} isTodayAwaited={isTodayAwaited} />
    </>
  );
}

const evening = Date.UTC(2026, 3, 14, 20);
const hour = 3_600_000;
const variables = { woeid: 1019, unit: 'METRIC', lang: 'en-US' } as const;
const advanceTime = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

/** What is in the place of today's card, and the first of the coming days. */
function readCards() {
  const card = document.querySelector('section')!;
  const today = card.textContent ? 'card' : card.childElementCount > 0 ? 'skeleton' : 'nothing';
  return [today, screen.getByTestId('coming-up-day-0').textContent.match(/[A-Z][a-z]+/)?.[0]];
}

afterEach(() => void vi.useRealTimers());

it("keeps the place of today's card from midnight until the response, for five seconds at most", async () => {
  vi.useFakeTimers({
    now: evening,
    toFake: ['Date', 'setInterval', 'clearInterval', 'setTimeout', 'clearTimeout'],
  });
  const options = { documents: [GetDailyForecastDocument], now: evening / 1000 };
  const { client } = await renderCard(<Cards />, options);
  async function sleep() {
    act(() => switchApplication('hidden'));
    // Timers run at night too, while Android gives the application time for a background task.
    await advanceTime(11 * hour);
    expect(readCards()[0]).toBe('skeleton');
    act(() => switchApplication('visible'));
    await advanceTime(4900);
  }
  expect(readCards()).toEqual(['card', 'Wed']);

  await sleep();
  expect(readCards()).toEqual(['skeleton', 'Thu']);
  options.now = Date.now() / 1000;
  await act(() => client.query({ query: GetDailyForecastDocument, variables, fetchPolicy: 'network-only' }));
  await advanceTime(10);
  expect(readCards()).toEqual(['card', 'Thu']);

  await advanceTime(13 * hour);
  await sleep();
  expect(readCards()).toEqual(['skeleton', 'Fri']);
  await advanceTime(200);
  expect(readCards()).toEqual(['nothing', 'Thu']);
});
