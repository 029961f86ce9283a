import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import {
  GetAirQualityDocument,
  GetAssortedConditionsDocument,
  GetMinuteForecastDocument,
  GetMoonDocument,
  GetPollenDocument,
  GetUsEpaAirQualityDocument,
} from '@/graphql/documents';
import { respondFrom } from '@/graphql/testing';
import { renderCard } from '@/testing';
import { LegacyAirQualityCard } from './air-quality/legacy-air-quality-card';
import { UsEpaAirQualityCard } from './air-quality/us-epa-air-quality-card';
import { AssortedConditionsCard } from './assorted-conditions';
import { MinuteForecast } from './minute-forecast';
import { MoonCard } from './moon';
import { PollenCard } from './pollen';

vi.mock('@/core/features', () => ({ useFeatures: () => ({}) }));
vi.mock('expo-router', () => ({ default: { useRouter: () => ({}) } }));

type Card = Awaited<ReturnType<typeof renderCard>>;

const offline = () => Promise.reject(new Error('offline'));
const failingPart = respondFrom({
  zarvoWeatherData: { conditions: offline, forecasts: offline, airQuality: offline, pollen: offline },
});

/** Refetches the card's query, as the outage toast does. The returned function lets the service respond. */
async function startRetry({ client, respondWith }: Card, respond: Parameters<Card['respondWith']>[0]) {
  const release = Promise.withResolvers<void>();
  respondWith((request) => release.promise.then(() => respond(request)));
  let retries: Promise<unknown>[] = [];
  await act(async () => {
    retries = [...client.getObservableQueries()].map((query) => query.refetch());
  });
  return () =>
    act(async () => {
      release.resolve();
      await Promise.allSettled(retries);
    });
}

const cards = [
  ['minute forecast', MinuteForecast, GetMinuteForecastDocument],
  ['air quality', LegacyAirQualityCard, GetAirQualityDocument],
  ['US EPA air quality', UsEpaAirQualityCard, GetUsEpaAirQualityDocument],
  ['moon', MoonCard, GetMoonDocument],
  ['pollen', PollenCard, GetPollenDocument],
  ['conditions', AssortedConditionsCard, GetAssortedConditionsDocument],
] as const;

it.each(cards)('%s: stays on screen while a retry runs and when it fails', async (_, Card, document) => {
  const card = await renderCard(<Card />, { documents: [document] });
  const content = card.container.textContent;
  expect(content).not.toBe('');

  for (const respond of [offline, offline, failingPart]) {
    const finish = await startRetry(card, respond);
    expect(card.container.textContent).toBe(content);
    await finish();
    expect(card.container.textContent).toBe(content);
  }
});

it.each([
  ['air quality', LegacyAirQualityCard, 'Air quality could not load.'],
  ['US EPA air quality', UsEpaAirQualityCard, 'Air quality could not load.'],
  ['pollen', PollenCard, 'Pollen forecast could not load.'],
])('%s: offers a retry after a failure with nothing cached', async (_, Card, message) => {
  const card = await renderCard(<Card />, { documents: [] });
  await (
    await startRetry(card, offline)
  )();
  for (const respond of [offline, failingPart]) {
    const finish = await startRetry(card, respond);
    expect(card.container.textContent).toContain(message);
    await finish();
    expect(card.container.textContent).toContain(message);
  }

  const press = () => act(async () => fireEvent.click(screen.getByRole('button', { name: 'Try again' })));
  await press();
  expect(card.container.textContent).toContain(message);
  card.respondWith(card.respond);
  await press();
  await waitFor(() => expect(card.container.textContent).toMatch(/^(?!.*could not load).+/));
});

it.each(cards)('%s: appears once the prefetch has repeated its failed request', async (_, Card) => {
  const card = await renderCard(<Card />, { documents: [] });
  const prefetch = () =>
    act(async () => {
      for (const { query, variables } of card.client.getObservableQueries())
        await card.client.query({ query, variables, errorPolicy: 'all', fetchPolicy: 'network-only' });
    });
  for (const respond of [offline, failingPart]) {
    card.respondWith(respond);
    await prefetch();
    expect(card.container.textContent).toBe('');
  }
  const finish = await startRetry(card, offline);
  await finish();

  card.respondWith(card.respond);
  await prefetch();
  await waitFor(() => expect(card.container.textContent).toMatch(/^(?!.*could not load).+/));
});
