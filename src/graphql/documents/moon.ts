/*
 * Asks for the moon at a place, with the same fields for today's daytime and for tonight.
 */
import { gql, type TypedDocumentNode } from '@apollo/client';
import type { GetMoonQuery, GetMoonQueryVariables } from '../generated/graphql';
import type { At } from '../response-types';

/**
 * Named after `dayTime`, but `nightTime` selects the same fields.
 */
export type TodaysMoon = At<GetMoonQuery, 'zarvoWeatherData.forecasts.today.dayTime'>;

/**
 * No hours are selected, so dropEnded judges this `today` by the time of the request: requested at
 * 23:50, it is null after midnight. The response lists no days either, so the day starts must come
 * from elsewhere.
 */
export const GetMoonDocument: TypedDocumentNode<GetMoonQuery, GetMoonQueryVariables> = gql`
  query GetMoon($woeid: Int, $latitude: Float, $longitude: Float, $lang: String, $region: String) {
    zarvoWeatherData(
      input: { woeid: $woeid, latitude: $latitude, longitude: $longitude, lang: $lang, region: $region }
    ) {
      forecasts {
        today {
          dayTime {
            moonPhase
            moonAge
            moonPhaseText
            moonPhaseIconName
            moonRiseTimeText
            moonSetTimeText
            moonIlluminationText
            moonMilestoneText
          }
          nightTime {
            moonPhase
            moonAge
            moonPhaseText
            moonPhaseIconName
            moonRiseTimeText
            moonSetTimeText
            moonIlluminationText
            moonMilestoneText
          }
        }
      }
    }
  }
`;
