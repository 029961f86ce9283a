/*
 * Shows the radar map with a close and a locate button, a scrubber over its lower edge and a
 * banner below it. One set of coordinates drives the camera, the bounding box of the requested
 * tiles and, through `useRadarPlayhead`, the timeline with its selected frame. The playhead goes
 * down to the map and to `BottomStack`, which report back when tiles are ready or another frame is
 * picked. Touching the scrubber lets all frames load for the current coordinates, until a camera
 * gesture or the locate button ends that.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getLocationStatusFields, useScreenView } from '@/analytics';
import { type Coordinates, useLocation } from '@/core/location';
import { useCloseScreen } from '@/core/use-close-screen';
import { useCurrentLanguage, useTranslation } from '@/i18n';
import { Box, IconButton, Text, useBottomSafeArea, useSideSafeArea, useTheme } from '@packages/design-system';
import { useUses24HourClock } from '@packages/platform/localization';
import { useWindow } from '@packages/platform/window';
import { scrubberLabelParts } from '../frame-labels';
import { RadarKey } from '../radar-key';
import { logRadarTap } from '../radar-taps';
import { viewportToBoundingBox } from '../tile-math';
import { RadarBanner } from './radar-banner';
import { RadarMapView } from './radar-map-view';
import { coordinateKeyOf, type RadarParams } from './radar-params';
import { RadarScrubber } from './radar-scrubber';
import { type RadarPlayhead, useRadarPlayhead } from './use-radar-playhead';

const CAMERA_ZOOM = 6;
/** The camera's zoom counts in 512-point tiles, so it shows the radar's 256-point tiles of the next level. */
const TILE_ZOOM = CAMERA_ZOOM + 1;

const locateTexts = {
  device: { label: 'radar.modal.locateLabel', hint: 'radar.modal.locateHint' },
  place: { label: 'radar.modal.locateMapLabel', hint: 'radar.modal.locateMapHint' },
} as const;

export function RadarScreen({ routeCoordinates, showUserLocation }: RadarParams) {
  const { t } = useTranslation();
  const { width, height } = useWindow();
  const insets = useSafeAreaInsets();
  const closeScreen = useCloseScreen();
  const deviceCoordinates = useLocation().location?.coords ?? null;

  // Stays null until the locate button finds a target. From then on this copy outranks the route
  // and later device positions, so a moving device no longer shifts the centre.
  const [locateTarget, setLocateTarget] = useState<Coordinates | null>(null);
  // Counts the presses, because a second press with the same target leaves the coordinates
  // unchanged and would hand the map no changed prop after the user has panned away.
  const [cameraRequestKey, setCameraRequestKey] = useState(0);
  /** The coordinates at which the scrubber was touched. All frames load until the camera moves. */
  const [showAllKey, setShowAllKey] = useState<string | null>(null);
  /** Measured, because an ad slot also disappears when its ad fails. */
  const [hasBanner, setHasBanner] = useState(false);

  // Without a press or route coordinates, the centre follows the device. All three may be null,
  // and then there is no bounding box to request frames for.
  const coordinates = locateTarget ?? routeCoordinates ?? deviceCoordinates;
  // Can be null, hence the extra null test for `showAllFrames`: two null keys would otherwise
  // count as a match.
  const coordinateKey = coordinateKeyOf(coordinates);
  // Taken from the window and the chosen centre, not from the panned camera, so dragging the map
  // requests no other box. At zoom 7 the world is 256 * 2^7 = 32768 points wide, and a 360-point
  // window spans 360 / 32768 * 360 = 3.955 degrees of longitude.
  const boundingBox =
    coordinates && viewportToBoundingBox({ center: coordinates, zoom: TILE_ZOOM, width, height });
  const playhead = useRadarPlayhead({ coordinates, boundingBox, zoom: TILE_ZOOM });

  useScreenView({
    name: 'radar',
    pageTypeDetail: 'radar',
    key: String(showUserLocation),
    params: getLocationStatusFields(showUserLocation),
  });

  const locatesDevice = showUserLocation && deviceCoordinates !== null;
  const locateText = locateTexts[locatesDevice ? 'device' : 'place'];

  function locate() {
    // When the button does not stand for the device, the route's place comes first and the device
    // is the fallback, so a screen opened without route coordinates can still be recentred.
    const target = locatesDevice ? deviceCoordinates : (routeCoordinates ?? deviceCoordinates);
    if (!target) return;
    setLocateTarget(target);
    setCameraRequestKey((key) => key + 1);
    setShowAllKey(null);
  }

  function close() {
    logRadarTap('close');
    closeScreen();
  }

  const top = insets.top + 8;
  return (
    <Box flex="1" backgroundColor="primary">
      <Box flex="1">
        <RadarMapView
          coordinates={coordinates}
          showUserLocation={showUserLocation}
          zoomLevel={CAMERA_ZOOM}
          gesturesEnabled={!playhead.isWarming}
          frames={playhead.frames}
          frameIndex={playhead.frameIndex}
          showAllFrames={showAllKey !== null && showAllKey === coordinateKey}
          onCameraGesture={() => setShowAllKey(null)}
          cameraRequestKey={cameraRequestKey}
          onTilesReady={playhead.reportTilesReady}
        />
        <IconButton
          name="Cross"
          size="lg"
          variant="contrast-medium"
          accessibilityLabel={t('radar.modal.closeLabel')}
          accessibilityHint={t('radar.modal.closeHint')}
          onPress={close}
          style={{ position: 'absolute', top, left: insets.left + 16 }}
        />
        <IconButton
          name="Location"
          size="lg"
          variant="info"
          accessibilityLabel={t(locateText.label)}
          accessibilityHint={t(locateText.hint)}
          onPress={locate}
          style={{ position: 'absolute', top, right: insets.right + 16 }}
        />
        <BottomStack
          playhead={playhead}
          hasBanner={hasBanner}
          onScrubStart={() => setShowAllKey(coordinateKey)}
        />
      </Box>
      <View onLayout={({ nativeEvent }) => setHasBanner(nativeEvent.layout.height > 0)}>
        <RadarBanner />
      </View>
    </Box>
  );
}

type BottomStackProps = { playhead: RadarPlayhead; hasBanner: boolean; onScrubStart: () => void };

function BottomStack({ playhead, hasBanner, onScrubStart }: BottomStackProps) {
  const { t } = useTranslation();
  const locale = useCurrentLanguage();
  const theme = useTheme();
  const uses24HourClock = useUses24HourClock() ?? undefined;
  const bottomSafeArea = useBottomSafeArea();
  const sideSafeArea = useSideSafeArea(theme.spacing['3']);

  const { frames, frameIndex, nowIndex, isWarming, referenceTimeSeconds } = playhead;
  // Undefined while the timeline is empty. Both indexes are then 0 and `isNowFrame` is true, which
  // is why the label also tests `activeFrame` before it says that the frame is now.
  const activeFrame = frames[frameIndex];
  const isNowFrame = frameIndex === nowIndex;
  const { primary, secondary } = scrubberLabelParts({
    activeFrame,
    isNowFrame,
    referenceTimeSeconds,
    locale,
    uses24HourClock,
    t,
  });

  // A single frame leaves nothing to pick, so the scrubber needs two, except during warming, when
  // it shows a spinner. `box-none` lets touches between the children reach the map below.
  return (
    <View pointerEvents="box-none" style={styles.bottomStack}>
      {(isWarming || frames.length > 1) && (
        <RadarScrubber
          frameIndex={frameIndex}
          frameCount={frames.length}
          nowIndex={nowIndex}
          isWarming={isWarming}
          primaryLabel={activeFrame && isNowFrame ? t('radar.modal.currentTime') : primary}
          secondaryLabel={secondary}
          onFrameIndexChange={playhead.setFrameIndex}
          onTouchStart={onScrubStart}
        />
      )}
      <Text
        variant="legal1"
        color="secondary"
        allowFontScaling={false}
        offsetTop="3"
        offsetBottom="2"
        style={[styles.attribution, { marginRight: sideSafeArea.paddingRight }]}
      >
        {t('radar.attribution')}
      </Text>
      {/* The lower of the legend and the banner keeps clear of the navigation bar. */}
      <RadarKey
        variant="footer"
        style={[sideSafeArea, { paddingBottom: hasBanner ? theme.spacing['2'] : bottomSafeArea }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bottomStack: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  attribution: { alignSelf: 'flex-end', opacity: 0.7 },
});
