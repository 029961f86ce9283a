import type { TypedDocumentNode } from '@apollo/client';
import { ApolloProvider } from '@apollo/client/react';
import { render } from '@testing-library/react';
import type { ReactElement } from 'react';
import { ModuleImpressionProvider } from '@/analytics';
import { type DeviceLocation, LocationContext } from '@/core/location';
import { createStore } from '@/core/store';
import { type UnitsPreference, UnitsPreferenceContext, type UnitSystem } from '@/core/units';
import { LocationScreenProvider } from '@/forecast/page-context';
import { withWeatherVariables } from '@/graphql/query-input';
import { createTestClient } from '@/graphql/testing';
import { getCurrentLanguage } from '@/i18n';
import '@/i18n/set-up';
import { LorixGestureProvider } from '@design-system';
import { answerGraphQL } from '../../../gateway/graphql-endpoint';

export type CardSetting = {
  /** What the forecast screen has fetched for the page before the card is drawn. */
  documents: TypedDocumentNode<any, any>[];
  /** The place, London unless the card needs another one: gateway/README.md lists what is special where. */
  woeid?: number;
  weather?: 'clear' | 'partly' | 'cloudy' | 'rain' | 'snow' | 'fog' | 'storm';
  /** In epoch seconds: a quarter past eight on a morning in spring, unless the hour matters. */
  now?: number;
  units?: UnitSystem;
  /** Changes an answer on its way. */
  change?: (answer: object) => object;
};

const SPRING_MORNING = Date.UTC(2026, 3, 14, 7, 15) / 1000;

/** Draws a card on a forecast page whose weather comes from the local weather service. */
export async function renderCard(
  card: ReactElement,
  {
    documents,
    woeid = 1019,
    weather = 'rain',
    now = SPRING_MORNING,
    units = 'METRIC',
    change = (answer) => answer,
  }: CardSetting,
) {
  const circumstances = { epochSeconds: now, origin: 'https://gateway.test', forcedWeather: weather };
  const { client } = createTestClient(async ({ body }) => {
    const { query, variables, operationName } = body;
    const answer = await answerGraphQL({ query, variables, operationName }, circumstances);
    return Response.json(change(JSON.parse(JSON.stringify(answer)) as object));
  });
  for (const query of documents) {
    const variables = withWeatherVariables(query, { woeid }, units, getCurrentLanguage());
    await client.query({ query, variables, errorPolicy: 'all' });
  }

  const wrapper = ({ children }: { children: ReactElement }) => (
    <ApolloProvider client={client}>
      <LocationContext value={createStore({ location: null } as DeviceLocation)}>
        <UnitsPreferenceContext value={createStore({ resolvedUnitSystem: units } as UnitsPreference)}>
          <LocationScreenProvider
            page={{ key: `saved-${woeid}`, type: 'saved', woeid }}
            centroidCoordinates={null}
          >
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
  return { client, ...render(card, { wrapper }) };
}
