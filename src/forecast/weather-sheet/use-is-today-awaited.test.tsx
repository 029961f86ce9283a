import { act, screen } from '@testing-library/react';
import { ComingUpCard } from '@/cards/coming-up';
import { TodayForecast } from '@/cards/today-forecast';
import { OutageContext, type OutageState } from '@/core/outage';
import { GetDailyForecastDocument } from '@/graphql/documents';
import { useLocationScreenWeatherQuery } from '@/pager/location-screen-context';
import { renderCard } from '@/testing';
import { switchApplication } from '@packages/platform/testing';
import { PageActivityContext } from '../page/page-activity';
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

const page = (isActivePage: boolean, outage: OutageState) => (
  <PageActivityContext value={{ isActivePage, isPagerSettled: true }}>
    <OutageContext value={outage}>
      <Cards />
    </OutageContext>
  </PageActivityContext>
);

const evening = Date.UTC(2026, 3, 14, 20);
const hour = 3_600_000;
const variables = { woeid: 1019, unit: 'METRIC', lang: 'en-US' } as const;
const advanceTime = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

/** What is in the place of today's card, and the first of the coming days. */
function readCards() {
  const card = document.querySelector('section')!;
  const today = card.textContent ? 'card' : card.childElementCount > 0 ? 'skeleton' : 'nothing';
  return [today, screen.queryByTestId('coming-up-day-0')?.textContent.match(/[A-Z][a-z]+/)?.[0]];
}

async function sleep() {
  act(() => switchApplication('hidden'));
  // Timers run at night too, while Android gives the application time for a background task.
  await advanceTime(11 * hour);
  expect(readCards()[0]).toBe('skeleton');
  act(() => switchApplication('visible'));
}

beforeEach(() => {
  vi.useFakeTimers({
    now: evening,
    toFake: ['Date', 'setInterval', 'clearInterval', 'setTimeout', 'clearTimeout'],
  });
});
afterEach(() => void vi.useRealTimers());

it("keeps the place of today's card from midnight until the response, for five seconds at most", async () => {
  const options = { documents: [GetDailyForecastDocument], now: evening / 1000 };
  const { client } = await renderCard(page(true, 'none'), options);
  expect(readCards()).toEqual(['card', 'Wed']);

  await sleep();
  await advanceTime(4900);
  expect(readCards()).toEqual(['skeleton', 'Thu']);
  options.now = Date.now() / 1000;
  await act(() => client.query({ query: GetDailyForecastDocument, variables, fetchPolicy: 'network-only' }));
  await advanceTime(10);
  expect(readCards()).toEqual(['card', 'Thu']);

  await advanceTime(13 * hour);
  await sleep();
  await advanceTime(4900);
  expect(readCards()).toEqual(['skeleton', 'Fri']);
  await advanceTime(200);
  expect(readCards()).toEqual(['nothing', 'Thu']);
});

it('counts the seconds from the end of an outage, and only while the page is on screen', async () => {
  const { rerender } = await renderCard(page(false, 'none'), {
    documents: [GetDailyForecastDocument],
    now: evening / 1000,
  });
  await sleep();
  await advanceTime(10_000);
  expect(readCards()).toEqual(['skeleton', 'Thu']);
  for (const outage of ['none', 'no-internet', 'none'] as const) {
    rerender(page(true, outage));
    await advanceTime(4000);
    expect(readCards()[0]).toBe('skeleton');
  }
  await advanceTime(2000);
  expect(readCards()).toEqual(['nothing', 'Wed']);
});
