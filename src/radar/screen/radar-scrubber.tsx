/*
 * Draws a card with the time labels of the selected frame and a slider over the timeline. While
 * the radar warms, the card holds a spinner and is read out as one plain label; afterwards
 * `AdjustableChart` makes it adjustable by steps. `Track` leaves the touches to `SliderView` and
 * draws the bar, the now tick and the thumb itself. No selection is stored here: a change goes out
 * through `onFrameIndexChange` and returns as a new `frameIndex`.
 */
import { ActivityIndicator, View } from 'react-native';
import { useTranslation } from '@/i18n';
import {
  AdjustableChart,
  Box,
  createStyles,
  HStack,
  SpokenView,
  Text,
  useTheme,
} from '@packages/design-system';
import { SliderView } from '@packages/platform/slider-view';

type TrackProps = {
  frameIndex: number;
  frameCount: number;
  nowIndex: number;
  onFrameIndexChange: (value: number) => void;
  /** Called at the start of a slide, and before each step by key or screen reader. */
  onTouchStart: () => void;
};

type RadarScrubberProps = TrackProps & {
  isWarming: boolean;
  primaryLabel: string;
  secondaryLabel?: string;
};

/**
 * `Track` computes positions from this fixed width instead of measuring, so the card must keep it,
 * and its horizontal spacing must stay the one that `travel` subtracts.
 */
const CARD_WIDTH = 300;
const TRACK_AREA_HEIGHT = 12;
const TOUCH_AREA_HEIGHT = 44;
const THUMB_SIZE = 16;
const TICK_WIDTH = 1;

/** Picks a frame of the timeline. To keyboards and screen readers the whole card is the slider. */
export function RadarScrubber({ isWarming, primaryLabel, secondaryLabel, ...track }: RadarScrubberProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const theme = useTheme();

  // Shared by both wrappers, so that the card keeps its size when the spinner gives way to the
  // track.
  const card = (
    <Box
      elevation={2}
      backgroundColor="elevation-3"
      borderRadius="md"
      borderWidth="thin"
      borderColor="elevation-3"
      spacingHorizontal="4"
      spacingTop="3"
      spacingBottom="4"
      rowGap="2"
    >
      <HStack flexWrap="wrap" justifyContent="center" columnGap="1.5" spacingBottom="2">
        <Text variant="label3/emphasized" color="primary" textAlign="center">
          {/* An empty text has no height in a browser, and the card would grow when the frames arrive. */}
          {primaryLabel || '\u00a0'}
        </Text>
        {!!secondaryLabel && (
          <Text variant="label3" color="secondary" textAlign="center">
            {secondaryLabel}
          </Text>
        )}
      </HStack>
      <View style={styles.touchArea}>
        {isWarming ? (
          <ActivityIndicator aria-hidden size="small" color={theme.colors.foreground.primary} />
        ) : (
          <Track {...track} />
        )}
      </View>
    </Box>
  );

  if (isWarming) {
    return (
      <SpokenView
        accessibilityRole="none"
        accessibilityLabel={t('radar.modal.warming')}
        accessibilityHint={t('radar.modal.warmingHint')}
        style={styles.card}
      >
        {card}
      </SpokenView>
    );
  }

  return (
    <AdjustableChart
      accessibilityLabel={t('radar.modal.scrubberA11yLabel')}
      accessibilityHint={t('radar.modal.scrubberA11yHint')}
      valueText={[primaryLabel, secondaryLabel].filter(Boolean).join(', ')}
      selectedIndex={track.frameIndex}
      count={track.frameCount}
      onStep={(step) => {
        // Loads all frames, as a touch does: quick steps would outrun the two preloaded neighbours.
        track.onTouchStart();
        // Not limited here. The playhead's `setFrameIndex` clamps it: with frames 0 to 12, a step
        // of 1 from 12 gives 13, which becomes 12 again and changes nothing.
        track.onFrameIndexChange(track.frameIndex + step);
      }}
      style={styles.card}
    >
      {card}
    </AdjustableChart>
  );
}

function Track({ frameIndex, frameCount, nowIndex, onFrameIndexChange, onTouchStart }: TrackProps) {
  const styles = useStyles();
  const theme = useTheme();
  // At least 1, since a timeline of one frame would make `positionOf` divide 0 by 0.
  const highestValue = Math.max(1, frameCount - 1);
  // The way of the thumb's centre, one thumb shorter than the track, so that the thumb stays
  // inside at both ends. If the spacing is 16, it is 300 - 32 - 16 = 252, and frame 6 of 0 to 12
  // sits at 8 + 0.5 * 252 = 134, the middle of the 268 points.
  const travel = Math.max(0, CARD_WIDTH - 2 * theme.spacing['4'] - THUMB_SIZE);
  const positionOf = (index: number) => THUMB_SIZE / 2 + (index / highestValue) * travel;
  const position = positionOf(frameIndex);

  return (
    <>
      <SliderView
        value={frameIndex}
        maximumValue={highestValue}
        thumbSize={THUMB_SIZE}
        backgroundColor={theme.colors.background['elevation-3']}
        onSlidingStart={onTouchStart}
        onValueChange={onFrameIndexChange}
      />
      <View style={styles.trackArea}>
        <Box
          backgroundColor="elevation-0"
          borderWidth="thin"
          borderColor="elevation-0"
          style={styles.track}
        />
        <Box backgroundColor="brand" style={[styles.fill, { width: position }]} />
        <View style={[styles.nowTick, { left: positionOf(nowIndex) - TICK_WIDTH / 2 }]} />
        <Box
          backgroundColor="always/white"
          borderWidth="thin"
          borderColor="brand"
          style={[styles.thumb, { left: position - THUMB_SIZE / 2 }]}
        />
      </View>
    </>
  );
}

/**
 * (44 - 12) / 2 = 16 points above and below the visible track. As negative margins they bring the
 * 44-point touch area back to 12 points of layout height; as `top` they centre the drawing in it.
 */
const TOUCH_OVERHANG = (TOUCH_AREA_HEIGHT - TRACK_AREA_HEIGHT) / 2;
const bar = { position: 'absolute', top: 2, left: 0, height: 8, borderRadius: 4 } as const;

const useStyles = createStyles((theme) => ({
  card: { width: CARD_WIDTH, alignSelf: 'center', borderRadius: theme.borderRadius.md },
  // Negative margins, not an overflowing slider: Android sends a native view no touches outside its parent's bounds.
  touchArea: { height: TOUCH_AREA_HEIGHT, marginVertical: -TOUCH_OVERHANG, justifyContent: 'center' },
  trackArea: {
    position: 'absolute',
    top: TOUCH_OVERHANG,
    left: 0,
    right: 0,
    height: TRACK_AREA_HEIGHT,
    pointerEvents: 'none',
  },
  track: { ...bar, right: 0 },
  fill: bar,
  nowTick: {
    position: 'absolute',
    top: 3,
    width: TICK_WIDTH,
    height: 6,
    borderRadius: TICK_WIDTH / 2,
    backgroundColor: theme.colors.line.brand,
  },
  thumb: {
    position: 'absolute',
    top: (TRACK_AREA_HEIGHT - THUMB_SIZE) / 2,
    width: THUMB_SIZE,
    height: THUMB_SIZE,
    borderRadius: THUMB_SIZE / 2,
  },
}));
