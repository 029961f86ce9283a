/*
 * Turns a link into a place, either alone or together with the alerts there. The first query takes
 * the whole input object, so the document cannot tell whether a link is in it; the second builds
 * the input itself and requires `link`. Both select the same fields of the location, so what reads
 * the place from one response can read it from the other.
 */
import { gql, type TypedDocumentNode } from '@apollo/client';
import type {
  ResolveLocationAndAlertsByLinkQuery,
  ResolveLocationAndAlertsByLinkQueryVariables,
  ResolveLocationByLinkQuery,
  ResolveLocationByLinkQueryVariables,
} from '../generated/graphql';
import type { At } from '../response-types';

/**
 * Typed after the first query. A field added to only one of the two locations would end their
 * match, and this type would no longer describe both.
 */
export type LinkedPlace = At<ResolveLocationByLinkQuery, 'zarvoWeatherData.location'>;

/** Send it with "no-cache": `link` is not part of the cache key, so all links would share one entry. */
export const ResolveLocationByLinkDocument: TypedDocumentNode<
  ResolveLocationByLinkQuery,
  ResolveLocationByLinkQueryVariables
> = gql`
  query ResolveLocationByLink($input: ZarvoWeatherDataInput!) {
    zarvoWeatherData(input: $input) {
      location {
        woeid
        name
        displayName
        contextLabel
        latitude
        longitude
      }
    }
  }
`;

/** Send it with "no-cache", like ResolveLocationByLink. `link-lookup.ts` compiles only with all fields of GetAlerts. */
export const ResolveLocationAndAlertsByLinkDocument: TypedDocumentNode<
  ResolveLocationAndAlertsByLinkQuery,
  ResolveLocationAndAlertsByLinkQueryVariables
> = gql`
  query ResolveLocationAndAlertsByLink($link: String!, $lang: String, $region: String) {
    zarvoWeatherData(input: { link: $link, lang: $lang, region: $region }) {
      location {
        woeid
        name
        displayName
        contextLabel
        latitude
        longitude
      }
      alerts {
        titleText
        countText
        sourceText
        colorToken {
          type
          alias
        }
        active {
          id
          titleText
          sourceText
          affectedAreasText
          startTimeText
          endTime
          endTimeText
          descriptionText
          severity
          colorToken {
            type
            alias
          }
        }
      }
    }
  }
`;
