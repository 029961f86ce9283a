/*
 * Connects the fields of the GraphQL query type to the resolvers of each topic. A weather query
 * first finds its place, then builds one place context that its topic resolvers share. A search
 * returns several places and builds a context for a result only if its conditions are wanted.
 */
import { setTimeout as wait } from 'node:timers/promises';
import { GraphQLError } from 'graphql';
import {
  findByLink,
  findByWoeid,
  findNearest,
  toSearchKey,
  searchPlaces,
  type Place,
} from '../places/places.ts';
import type { UnitSystem } from '../wording/measurements.ts';
import { airQuality } from './air-quality.ts';
import { alerts } from './alerts.ts';
import { currentConditions } from './conditions.ts';
import { createPlaceContext, type RequestContext } from './context.ts';
import { forecasts } from './forecasts.ts';
import { locationOf } from './location.ts';
import { photo } from './photo.ts';
import { pollen } from './pollen.ts';
import { radarTiles } from './radar.ts';

type DataInput = {
  woeid?: number | null;
  latitude?: number | null;
  longitude?: number | null;
  link?: string | null;
  lang?: string | null;
  unit?: UnitSystem | null;
};

async function findPlace({ woeid, latitude, longitude, link }: DataInput): Promise<Place | undefined> {
  // The link wins over the other inputs, and an empty one counts as absent. The optional delay
  // applies only to places found by link.
  if (link) {
    const place = findByLink(link);
    if (place?.traits.linkDelayMs) await wait(place.traits.linkDelayMs);
    return place;
  }
  // Compares with null rather than testing for truth, because 0 is a valid latitude and longitude.
  // One coordinate alone is not enough and leads to the error.
  if (woeid != null) return findByWoeid(woeid);
  if (latitude != null && longitude != null) return findNearest(latitude, longitude);
  throw new GraphQLError('Name a place: by woeid, by latitude and longitude, or by link.');
}

async function weatherData({ input }: { input?: DataInput | null }, requestContext: RequestContext) {
  const place = await findPlace(input ?? {});
  // An unknown place gives null data without an error, unlike an input that names no place at all.
  if (!place) return null;
  const context = createPlaceContext(place, requestContext, input?.lang, input?.unit);
  return {
    location: locationOf(place),
    conditions: () => currentConditions(context),
    forecasts: () => forecasts(context),
    airQuality: () => airQuality(context),
    pollen: () => pollen(context),
    alerts: () => alerts(context),
    photo: ({ lastSeenPhotoId }: { lastSeenPhotoId?: string | null }) => photo(context, lastSeenPhotoId),
  };
}

const MAX_RESULTS = 10;
const MAX_QUERY_LENGTH = 100;

type SearchInput = {
  query: string;
  lang?: string | null;
  unit?: UnitSystem | null;
  includeCurrentConditions?: boolean | null;
};

function searchLocations({ input }: { input: SearchInput }, requestContext: RequestContext) {
  // Rejects text that leaves no search key, such as "?!", as well as text over 100 characters. The
  // violation carries the path of the input field alongside the message.
  if (!toSearchKey(input.query) || input.query.length > MAX_QUERY_LENGTH) {
    const message = 'Search for the name of a place.';
    throw new GraphQLError(message, {
      extensions: {
        classification: 'ValidationError',
        violations: [{ propertyPath: ['input', 'query'], message }],
      },
    });
  }
  const found = searchPlaces(input.query, MAX_RESULTS).map((place) => ({
    ...locationOf(place),
    // Returns null unless the input asked for conditions, even when the query selects the field.
    conditions: () =>
      input.includeCurrentConditions
        ? currentConditions(createPlaceContext(place, requestContext, input.lang, input.unit))
        : null,
  }));
  // The schema allows null entries, so a long list has one.
  return found.length > 3 ? [...found, null] : found;
}

/** The resolvers of `Query`. A field that is a function is computed only when a query selects it. */
export const root = {
  zarvoWeatherData: weatherData,
  zarvoWeatherSearchLocations: searchLocations,
  // GraphQL calls a function field with the arguments first and the context second, while
  // `radarTiles` takes them the other way round.
  zarvoWeatherMap: () => ({
    radarTiles: (input: Parameters<typeof radarTiles>[1], requestContext: RequestContext) =>
      radarTiles(requestContext, input),
  }),
};
