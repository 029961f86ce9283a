import Animated, {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
} from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { Image, StyleSheet, themes } from '@design-system';

/** In points, as the system's own splash draws it. */
const ICON_SIZE = 175;

/** Looks like the system's launch splash, so that it can take over unseen, and leaves as the progress runs to 1. */
export function LaunchSplashOverlay({ transitionProgress }: { transitionProgress: SharedValue<number> }) {
  const { t } = useTranslation();
  const overlayStyle = useAnimatedStyle(
    () => ({
      opacity: interpolate(transitionProgress.get(), [0, 0.35, 1], [1, 1, 0], Extrapolation.CLAMP),
    }),
    [transitionProgress],
  );
  const iconStyle = useAnimatedStyle(() => {
    const progress = transitionProgress.get();
    return {
      opacity: interpolate(progress, [0, 0.7], [1, 0], Extrapolation.CLAMP),
      transform: [{ scale: interpolate(progress, [0, 1], [1, 0.28], Extrapolation.CLAMP) }],
    };
  }, [transitionProgress]);

  return (
    <Animated.View
      accessible
      accessibilityViewIsModal
      accessibilityHint={t('forecast.splashLoadingHint')}
      aria-label={t('forecast.splashLoadingLabel')}
      aria-busy
      role="progressbar"
      style={[styles.overlay, overlayStyle]}
    >
      <Animated.View style={iconStyle}>
        <Image
          src={require('../../../assets/splash.png')}
          width={ICON_SIZE}
          height={ICON_SIZE}
          contentFit="contain"
          accessible={false}
        />
      </Animated.View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  overlay: {
    ...StyleSheet.absoluteFillObject,
    zIndex: 1000,
    elevation: 1000,
    alignItems: 'center',
    justifyContent: 'center',
    // The system's splash is dark in every appearance.
    backgroundColor: themes.dark.colors.background.primary,
  },
});
