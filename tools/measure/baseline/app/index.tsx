/*
 * Shows one temperature through Apollo, i18next and Reanimated, so a start of this screen loads
 * and runs these libraries with hardly any code of its own. The opacity stays at 1.
 */
import { gql } from '@apollo/client';
import { useQuery } from '@apollo/client/react';
import { useTranslation } from 'react-i18next';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';

const document = gql`
  query {
    zarvoWeatherData(input: { woeid: 1006 }) {
      conditions {
        temperature {
          valueText
        }
      }
    }
  }
`;
type Answer = { zarvoWeatherData: { conditions: { temperature: { valueText: string } } } };

export default function Temperature() {
  const { t } = useTranslation();
  const { data } = useQuery<Answer>(document);
  const opacity = useSharedValue(1);
  const style = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  // Comes after the hooks, which React needs in the same order at every render.
  if (!data) return null;
  const value = data.zarvoWeatherData.conditions.temperature.valueText;
  return <Animated.Text style={style}>{t('temperature', { value })}</Animated.Text>;
}
