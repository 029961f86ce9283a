import { StyleSheet } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
} from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { Image, themes } from '@packages/design-system';
import { androidSplashIconSize } from '../../../config/splash';

/** A copy of the native splash, so that the hand-over is invisible. It fades as the progress runs to 1. */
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
          width={androidSplashIconSize}
          height={androidSplashIconSize}
          contentFit="contain"
          accessible={false}
        />
      </Animated.View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  overlay: {
    position: 'absolute',
    inset: 0,
    zIndex: 1000,
    elevation: 1000,
    alignItems: 'center',
    justifyContent: 'center',
    // The native splash is dark in both themes.
    backgroundColor: themes.dark.colors.background.primary,
  },
});
