import { useState } from 'react';
import { I18nManager, type LayoutChangeEvent, View } from 'react-native';
import {
  clampedAqiRatio,
  EPA_CATEGORY_COLORS,
  type EpaGradientStop,
} from '@/detail-sheets/air-quality-scale';
import { useLevelColor } from '@/detail-sheets/level-color';
import { createStyles, SpokenView, Text, VStack } from '@packages/design-system';
import { GradientView } from '@packages/platform/gradient-view';
import { AirQualityFrame } from './air-quality-parts';
import { getScaleStops, startOnScale, type UsEpaReading } from './us-epa-reading';

const MARKER_SIZE = 15;

export const UsEpaAirQualityCardView = ({ onPress, ...reading }: UsEpaReading & { onPress?: () => void }) => (
  <AirQualityFrame
    title={reading.title}
    descriptionText={reading.descriptionText}
    attributionText={reading.attributionText}
    attributionVariant="legal1"
    onPress={onPress}
  >
    <Score reading={reading} />
  </AirQualityFrame>
);

/** The score under its marker on the coloured scale, or alone without a scale. */
function Score({ reading }: { reading: UsEpaReading }) {
  const styles = useStyles();
  const { aqi, scaleMinimum, scaleMaximum, scoreText, scoreAccessibilityLabel } = reading;
  const ratio = clampedAqiRatio(aqi, scaleMaximum, scaleMinimum);
  const stops = getScaleStops(reading);
  const [trackWidth, measureTrack] = useWidth();
  const [scoreWidth, measureScore] = useWidth();
  return (
    <SpokenView accessibilityLabel={scoreAccessibilityLabel}>
      <VStack gap="2">
        {stops && (
          <View onLayout={measureTrack}>
            <ScaleTrack stops={stops} />
            {trackWidth > 0 && (
              <View style={[styles.marker, { start: startOnScale(ratio, trackWidth, MARKER_SIZE) }]} />
            )}
          </View>
        )}
        <View
          onLayout={measureScore}
          style={[styles.score, stops && { start: startOnScale(ratio, trackWidth, scoreWidth) }]}
        >
          <Text variant="label3" color="secondary">
            {scoreText}
          </Text>
        </View>
      </VStack>
    </SpokenView>
  );
}

function ScaleTrack({ stops }: { stops: EpaGradientStop[] }) {
  const styles = useStyles();
  const levelColor = useLevelColor();
  const colors = stops.map(({ kind }) => levelColor(EPA_CATEGORY_COLORS[kind]));
  const locations = stops.map(({ location }) => location);
  const { isRTL } = I18nManager;
  return (
    <GradientView
      // epaGradientStops returns at least two stops.
      colors={colors as [string, string]}
      locations={locations as [number, number]}
      start={{ x: isRTL ? 1 : 0, y: 0 }}
      end={{ x: isRTL ? 0 : 1, y: 0 }}
      style={styles.track}
    />
  );
}

function useWidth() {
  const [width, setWidth] = useState(0);
  return [width, ({ nativeEvent }: LayoutChangeEvent) => setWidth(nativeEvent.layout.width)] as const;
}

const useStyles = createStyles((theme) => ({
  track: { height: 6, borderRadius: 4 },
  marker: {
    position: 'absolute',
    top: -5,
    width: MARKER_SIZE,
    height: MARKER_SIZE,
    borderRadius: MARKER_SIZE / 2,
    backgroundColor: theme.colors.background.accent,
  },
  score: { alignSelf: 'flex-start', minHeight: 18 },
}));
