import { createRequire } from 'node:module';
import type { TypedDocumentNode } from '@apollo/client';
import { ApolloProvider } from '@apollo/client/react';
import { render } from '@testing-library/react';
import type { ReactElement, ReactNode } from 'react';
import { ModuleImpressionProvider } from '@/analytics';
import { type Coordinates, type DeviceLocation, LocationContext } from '@/core/location';
import { createStore } from '@/core/store';
import { type UnitsPreference, UnitsPreferenceContext, type UnitSystem } from '@/core/units';
import { withWeatherVariables } from '@/graphql/query-input';
import { createTestClient, type SentRequest } from '@/graphql/testing';
import { getCurrentLanguage } from '@/i18n';
import { LocationScreenProvider } from '@/pager/location-screen-context';
import '@/i18n/set-up';
import { LorixGestureProvider } from '@design-system';

export type CardOptions = {
  /** What the forecast screen has fetched for the page before the card is drawn. */
  documents: TypedDocumentNode<any, any>[];
  /** For the documents, beyond the place. */
  variables?: object;
  /** The place, London unless the card needs another one: gateway/README.md lists what is special where. */
  woeid?: number;
  /** Where the place lies; null for one whose position isn't known. */
  coordinates?: Coordinates | null;
  weather?: 'clear' | 'partly' | 'cloudy' | 'rain' | 'snow' | 'fog' | 'storm';
  /** In epoch seconds: a quarter past eight on a morning in spring, unless the hour matters. */
  now?: number;
  units?: UnitSystem;
  /** Alters an answer on its way. */
  change?: (data: any, operationName: string) => void;
};

const LONDON = { latitude: 51.5, longitude: -0.1 };
const SPRING_MORNING = Date.UTC(2026, 3, 14, 7, 15) / 1000;

/** Loaded by Node itself: in a test of components the bundler takes the service's own files for pictures. */
const { answerGraphQL } = createRequire(`${process.cwd()}/gateway/`)(
  './graphql-endpoint.ts',
) as typeof import('../../../gateway/graphql-endpoint');

/** One question has one answer, so each is asked once. */
const answers = new Map<string, string>();

async function ask({ query, variables, operationName }: SentRequest['body'], setting: CardOptions) {
  const { now: epochSeconds = SPRING_MORNING, weather: forcedWeather = 'rain' } = setting;
  const circumstances = { epochSeconds, forcedWeather, origin: 'https://gateway.test' };
  const key = JSON.stringify([operationName, variables, circumstances]);
  const known = answers.get(key);
  if (known) return known;
  const answer = JSON.stringify(await answerGraphQL({ query, variables, operationName }, circumstances));
  answers.set(key, answer);
  return answer;
}

/** Draws a card on a forecast page whose weather comes from the local weather service. */
export async function renderCard(card: ReactElement, setting: CardOptions) {
  const { documents, woeid = 1019, coordinates = LONDON, units = 'METRIC', change } = setting;
  async function respond({ body }: SentRequest) {
    const answer = JSON.parse(await ask(body, setting));
    change?.(answer.data, body.operationName ?? '');
    return Response.json(answer);
  }
  const { client, requests, respondWith } = createTestClient(respond);
  for (const query of documents) {
    const variables = withWeatherVariables(
      query,
      { woeid, ...setting.variables },
      units,
      getCurrentLanguage(),
    );
    await client.query({ query, variables, errorPolicy: 'all' });
  }

  const wrapper = ({ children }: { children: ReactNode }) => (
    <ApolloProvider client={client}>
      <LocationContext value={createStore({ location: null } as DeviceLocation)}>
        <UnitsPreferenceContext value={createStore({ resolvedUnitSystem: units } as UnitsPreference)}>
          <LocationScreenProvider page={{ type: 'saved', woeid }} centroidCoordinates={coordinates}>
            <LorixGestureProvider>
              <ModuleImpressionProvider armed={false} isActivePage>
                {children}
              </ModuleImpressionProvider>
            </LorixGestureProvider>
          </LocationScreenProvider>
        </UnitsPreferenceContext>
      </LocationContext>
    </ApolloProvider>
  );
  return { client, requests, respond, respondWith, ...render(card, { wrapper }) };
}
