import type { WatchQueryFetchPolicy } from '@apollo/client';
import { Image } from 'expo-image';
import { type ComponentProps, useState } from 'react';
import { View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useIsServiceOut } from '@/core/outage';
import { GetLocationPhotoDocument } from '@/graphql/documents';
import { useWeatherQuery } from '@/graphql/use-weather-query';
import { useTranslation } from '@/i18n';
import { useLocationScreen } from '@/pager/location-screen-context';
import {
  getLocationPhotoSources,
  getPhotoAttributionSpec,
  LOCATION_PHOTO_TRANSFORMS,
  type LocationPhotoSource,
} from '@/weather/location-photo';
import { createStyles, Text, textShadow, themes, useSideSafeArea } from '@packages/design-system';
import { useWindow } from '@packages/platform/window';

type AnimatedStyle = ComponentProps<typeof Animated.View>['style'];

type PhotoLayout = {
  /** The height of the photo in points. */
  maxImageHeight: number;
  /** Moves and stretches the photo. */
  imageTransformStyle?: AnimatedStyle;
  /** Fades the scrim behind the current conditions. */
  scrimOpacityStyle?: AnimatedStyle;
  /** Moves the scrim with the sheet. */
  scrimTransformStyle?: AnimatedStyle;
  attributionAnimatedStyle: AnimatedStyle;
};

type CoverPhotoProps = PhotoLayout & {
  /** "cache-first" fetches a photo that is missing. */
  fetchPolicy?: Extract<WatchQueryFetchPolicy, 'cache-only' | 'cache-first'>;
};

/**
 * The page's photo and its attribution. The page clips it, not the photo area: a long pull takes the sheet below the
 * photo's height, and the stretched photo has to fill the gap.
 */
export function CoverPhoto({ fetchPolicy = 'cache-only', ...layout }: CoverPhotoProps) {
  const { t } = useTranslation();
  const { width, height } = useWindow();
  const { pageQueryInput: input } = useLocationScreen();
  const isOut = useIsServiceOut();

  const { data } = useWeatherQuery(GetLocationPhotoDocument, {
    variables: { input, transformInputs: LOCATION_PHOTO_TRANSFORMS },
    fetchPolicy,
    skip: input === null || (isOut && fetchPolicy === 'cache-first'),
  });
  const photo = isOut ? null : data;
  const credit = getPhotoAttributionSpec(photo);

  return (
    <CoverPhotoView
      {...layout}
      photoSources={getLocationPhotoSources(photo, { isLandscape: width > height })}
      photoAttributionText={credit && t(credit.key, credit.vars)}
    />
  );
}

type CoverPhotoViewProps = PhotoLayout & {
  photoSources: LocationPhotoSource[];
  photoAttributionText: string | null;
};

/** Keeps the list's identity while it names the same images. After a load error it is empty until they change. */
function useLoadableSources(photoSources: LocationPhotoSource[]) {
  const key = photoSources.map(({ uri, width, height }) => `${uri}:${width}x${height}|`).join('');
  const [shown, setShown] = useState({ key, sources: photoSources });
  if (shown.key !== key) setShown({ key, sources: photoSources });
  return { sources: shown.sources, handleError: () => setShown({ key, sources: [] }) };
}

export function CoverPhotoView({
  photoSources,
  photoAttributionText,
  maxImageHeight,
  imageTransformStyle,
  scrimOpacityStyle,
  scrimTransformStyle,
  attributionAnimatedStyle,
}: CoverPhotoViewProps) {
  const styles = useStyles();
  const { sources, handleError } = useLoadableSources(photoSources);
  const { paddingRight: rightInset } = useSideSafeArea();
  const hasPhoto = sources.length > 0;
  const height = Number.isFinite(maxImageHeight) ? maxImageHeight : 0;
  return (
    <>
      <View testID="cover-photo-background" style={[styles.photo, { height }]}>
        {hasPhoto && (
          <Animated.View style={[styles.fill, imageTransformStyle]}>
            <Image
              testID="cover-photo-image"
              source={sources}
              contentFit="cover"
              transition={CROSS_FADE_MS}
              onError={handleError}
              accessible={false}
              aria-hidden
              style={imageStyle}
            />
          </Animated.View>
        )}
      </View>
      <Animated.View style={[styles.shadeArea, { height }, scrimOpacityStyle]}>
        <Animated.View testID="cover-photo-gradient-bottom" style={[styles.shade, scrimTransformStyle]} />
      </Animated.View>
      {hasPhoto && photoAttributionText && (
        <Animated.View style={[styles.credit, { marginRight: rightInset }, attributionAnimatedStyle]}>
          <Text
            variant="legal1"
            color="always/white"
            maxFontSizeMultiplier={1}
            accessibilityLabel={photoAttributionText}
            accessibilityHint={photoAttributionText}
            style={styles.creditText}
          >
            {photoAttributionText}
          </Text>
        </Animated.View>
      )}
    </>
  );
}

const CROSS_FADE_MS = 420;

const imageStyle = { width: '100%', height: '100%' } as const;

const useStyles = createStyles((theme) => ({
  photo: {
    width: '100%',
    // Dark in both themes: the text on it is white, with or without a photo.
    backgroundColor:
      theme === themes.light ? themes.dark.colors.background['elevation-5'] : theme.colors.background.primary,
  },
  // Takes no pointer events, or a mouse would start the browser's own image drag instead of a gesture.
  fill: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  shadeArea: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    pointerEvents: 'none',
  },
  // Centred on the left edge, 50 points above the photo's bottom: behind the conditions.
  shade: {
    position: 'absolute',
    left: -450,
    bottom: -400,
    width: 900,
    height: 900,
    backgroundImage:
      'radial-gradient(circle at center, rgba(0,0,0,0.65) 0%, rgba(0,0,0,0.5) 22%, rgba(0,0,0,0.15) 38%, rgba(0,0,0,0.03) 55%, rgba(0,0,0,0) 68%)',
  },
  credit: {
    position: 'absolute',
    top: '25%',
    right: 4,
    width: 18,
    height: 159,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  // Read from bottom to top along the edge.
  creditText: {
    width: 360,
    textAlign: 'center',
    opacity: 0.8,
    transform: [{ rotate: '-90deg' }],
    // Keeps the text legible on white clouds.
    ...textShadow('rgba(0, 0, 0, 0.9)', 1, 4),
  },
}));
