import { useState } from 'react';
import { I18nManager, type LayoutChangeEvent, StyleSheet as PlainStyleSheet, View } from 'react-native';
import { StyleSheet } from 'react-native-unistyles';
import { EPA_CATEGORY_COLORS, type EpaGradientStop } from '@/detail-sheets/air-quality-scale';
import { useLevelColor } from '@/detail-sheets/level-color';
import { SpokenView, Text, VStack } from '@design-system';
import { GradientView } from '@platform/gradient-view';
import { startOnScale, type UsEpaReading } from './us-epa-reading';

const MARKER_SIZE = 15;

/** The reading under a marker on the coloured scale; without a scale the reading alone. */
export function UsEpaScale({ ratio, stops, scoreText, spokenScore }: UsEpaReading) {
  const [trackWidth, measureTrack] = useWidth();
  const [scoreWidth, measureScore] = useWidth();
  return (
    <SpokenView accessibilityLabel={spokenScore}>
      <VStack gap="2">
        {stops && (
          <View onLayout={measureTrack}>
            <ScaleTrack stops={stops} />
            {trackWidth > 0 && <View style={styles.marker(startOnScale(ratio, trackWidth, MARKER_SIZE))} />}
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
  const levelColor = useLevelColor();
  const colors = stops.map(({ kind }) => levelColor(EPA_CATEGORY_COLORS[kind]));
  const locations = stops.map(({ location }) => location);
  const { isRTL } = I18nManager;
  return (
    <GradientView
      // At least two, as the stops are checked for.
      colors={colors as [string, string]}
      locations={locations as [number, number]}
      start={{ x: isRTL ? 1 : 0, y: 0 }}
      end={{ x: isRTL ? 0 : 1, y: 0 }}
      style={plainStyles.track}
    />
  );
}

function useWidth() {
  const [width, setWidth] = useState(0);
  return [width, ({ nativeEvent }: LayoutChangeEvent) => setWidth(nativeEvent.layout.width)] as const;
}

const styles = StyleSheet.create((theme) => ({
  marker: (start: number) => ({
    position: 'absolute',
    top: -5,
    start,
    width: MARKER_SIZE,
    height: MARKER_SIZE,
    borderRadius: MARKER_SIZE / 2,
    backgroundColor: theme.colors.background.accent,
  }),
  score: { alignSelf: 'flex-start', minHeight: 18 },
}));

// The gradient is no view of the platform's own, and would not understand a style that follows the theme.
const plainStyles = PlainStyleSheet.create({ track: { height: 6, borderRadius: 4 } });
