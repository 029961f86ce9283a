import { gql, type TypedDocumentNode } from '@apollo/client';
import type { GetAlertsQuery, GetAlertsQueryVariables } from '../generated/graphql';
import type { At, Entry } from '../response-types';

export type WeatherAlertList = At<GetAlertsQuery, 'zarvoWeatherData.alerts'>;
export type WeatherAlert = Entry<WeatherAlertList['active']>;

/** ResolveLocationAndAlertsByLink selects the same alerts: its response is written to the cache as this query's. */
export const GetAlertsDocument: TypedDocumentNode<GetAlertsQuery, GetAlertsQueryVariables> = gql`
  query GetAlerts($woeid: Int, $latitude: Float, $longitude: Float, $lang: String, $region: String) {
    zarvoWeatherData(
      input: { woeid: $woeid, latitude: $latitude, longitude: $longitude, lang: $lang, region: $region }
    ) {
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
