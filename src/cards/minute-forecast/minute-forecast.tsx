import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { logTap, ModuleImpression } from '@/analytics';
import { GetMinuteForecastDocument } from '@/graphql/documents';
import type { MinuteForecastData, MinuteInterval } from '@/graphql/documents/forecast';
import { useTranslation } from '@/i18n';
import { useLocationScreenWeatherQuery } from '@/pager/location-screen-context';
import { Box, HStack, Icon, Text, VStack } from '@packages/design-system';
import { triggerSelectionHaptics } from '@packages/platform/haptics';
import { presentIntervals } from './interval';
import { PrecipitationChart } from './precipitation-chart';

const MODULE_NAME = 'minutecast';

/** The next hour's precipitation, where the service has a minute forecast. */
export function MinuteForecast() {
  const { data } = useLocationScreenWeatherQuery(GetMinuteForecastDocument);
  const forecast = data?.zarvoWeatherData?.forecasts?.minute;
  if (!forecast) return null;
  const intervals = presentIntervals(forecast);
  if (intervals.length === 0) return null;
  return (
    <ModuleImpression name={MODULE_NAME}>
      <MinuteForecastView forecast={forecast} intervals={intervals} />
    </ModuleImpression>
  );
}

type MinuteForecastViewProps = { forecast: MinuteForecastData; intervals: MinuteInterval[] };

function MinuteForecastView({ forecast, intervals }: MinuteForecastViewProps) {
  const { t } = useTranslation();
  const { selectedIndex, select, clear } = useSelection();
  const selected = intervals[selectedIndex];
  const descriptionText = selected?.descriptionText || forecast.descriptionText;

  function endScrub() {
    logTap({
      eventDescription: 'drag_tap',
      moduleName: MODULE_NAME,
      linkElement: 'chart',
      linkText: 'minutecast-drag',
    });
    clear();
  }

  return (
    <Box
      backgroundColor="elevation-1"
      borderColor="elevation-1"
      borderWidth="thin"
      spacing="3"
      spacingBottom="4"
      style={styles.card}
    >
      <VStack spacingBottom="2.5" gap="0.5">
        <HStack gap="1.5" alignItems="center">
          <Icon
            variant="multicolor"
            size="sm"
            name={selected?.conditionIconName || forecast.conditionIconName || 'Cloud'}
            aria-hidden
          />
          <Text variant="caption2/emphasized" color="secondary" accessibilityRole="header" flexShrink="1">
            {selected?.localTimeText || t('minuteForecast.title')}
          </Text>
        </HStack>
        {descriptionText && <Text variant="body1">{descriptionText}</Text>}
      </VStack>
      <PrecipitationChart
        intervals={intervals}
        selectedIndex={selectedIndex}
        summary={forecast.descriptionText}
        onSelect={select}
        onScrubEnd={endScrub}
      />
    </Box>
  );
}

/** One haptic tick per change. The ref filters repeated reports that arrive before the next render. */
function useSelection() {
  const [selectedIndex, setSelectedIndex] = useState(-1);
  const latest = useRef(-1);
  const set = (index: number) => {
    latest.current = index;
    setSelectedIndex(index);
  };
  return {
    selectedIndex,
    clear: () => set(-1),
    select: (index: number) => {
      if (index === latest.current) return;
      set(index);
      triggerSelectionHaptics();
    },
  };
}

// Not a WeatherCard, which clips: the selection marker and bars above 100 overflow the chart.
const styles = StyleSheet.create({ card: { borderRadius: 16 } });
