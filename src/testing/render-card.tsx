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
import { LorixGestureProvider } from '@packages/design-system';

export type ChangeResponse = (data: any, operationName: string) => void;

export type CardOptions = {
  /** Fetched into the cache before the card renders, as the prefetch would. */
  documents: TypedDocumentNode<any, any>[];
  /** Added to the place's variables. */
  variables?: object;
  /** Defaults to London. gateway/README.md lists the special places. */
  woeid?: number;
  /** Null for a place without a centroid. */
  coordinates?: Coordinates | null;
  weather?: 'clear' | 'partly' | 'cloudy' | 'rain' | 'snow' | 'fog' | 'storm';
  /** In epoch seconds. Defaults to 08:15 London time on a spring day. */
  now?: number;
  units?: UnitSystem;
  /** Mutates each response before the client receives it. */
  change?: ChangeResponse;
};

const LONDON = { latitude: 51.5, longitude: -0.1 };
const SPRING_MORNING = Date.UTC(2026, 3, 14, 7, 15) / 1000;

/** Required through Node: in component tests, Vite would treat the gateway's file URLs as assets. */
const { executeGraphQL } = createRequire(`${process.cwd()}/gateway/`)(
  './graphql-endpoint.ts',
) as typeof import('../../gateway/graphql-endpoint');

/** The gateway is deterministic, so its responses are memoized. */
const responses = new Map<string, string>();

async function queryGateway({ query, variables, operationName }: SentRequest['body'], options: CardOptions) {
  const { now: epochSeconds = SPRING_MORNING, weather: forcedWeather = 'rain' } = options;
  const requestContext = { epochSeconds, forcedWeather, origin: 'https://gateway.test' };
  const key = JSON.stringify([operationName, variables, requestContext]);
  const cached = responses.get(key);
  if (cached) return cached;
  const response = JSON.stringify(await executeGraphQL({ query, variables, operationName }, requestContext));
  responses.set(key, response);
  return response;
}

/** Renders a card or a detail sheet on a forecast page, with weather from the local gateway. */
export async function renderCard(card: ReactElement, options: CardOptions) {
  const { documents, woeid = 1019, coordinates = LONDON, units = 'METRIC', change } = options;
  async function respond({ body }: SentRequest) {
    const response = JSON.parse(await queryGateway(body, options));
    change?.(response.data, body.operationName ?? '');
    return Response.json(response);
  }
  const { client, requests, respondWith } = createTestClient(respond);
  for (const query of documents) {
    const variables = withWeatherVariables(
      query,
      { woeid, ...options.variables },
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
