import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useReduceTransparency } from '@packages/platform/accessibility';
import { type BlurTint, BlurView, canBlur } from '@packages/platform/blur-view';
import { gradientAxes, GradientView } from '@packages/platform/gradient-view';
import { MaskedView } from '@packages/platform/masked-view';
import { Box } from '../../primitives/box';
import { useTheme, useThemeName } from '../../theme/theme-runtime';
import type { ThemeTokens } from '../../theme/themes';
import { withAlpha } from '../../theme/with-alpha';
import { blurLayers } from './blur-layers';

export type ScrimColor = keyof ThemeTokens['colors']['background'];

type ProgressiveBlurProps = {
  style?: StyleProp<ViewStyle>;
  /** The number of stacked blur views. */
  layers?: number;
  minIntensity?: number;
  maxIntensity?: number;
  tint?: BlurTint;
  /** The edge at which the blur is strongest. */
  direction?: 'top' | 'bottom';
  /** Should match the background beneath, or the scrim shows as a band. */
  scrimColor?: ScrimColor;
};

/** A gradient scrim keeps content on top of the blur legible, also on devices that cannot blur. */
const SCRIM_ALPHA = 0.85;

/** Blurs what lies beneath, strongest at one edge and fading towards the other. Touches pass through. */
export function ProgressiveBlur({
  style,
  layers = 4,
  minIntensity = 6,
  maxIntensity = 18,
  tint,
  direction = 'top',
  scrimColor = 'secondary',
}: ProgressiveBlurProps) {
  const theme = useTheme();
  const themeName = useThemeName();
  const isOpaque = useReduceTransparency();
  if (isOpaque) return <Box backgroundColor="secondary" pointerEvents="none" style={style} />;

  const material = themeName === 'dark' ? 'systemUltraThinMaterialDark' : 'systemUltraThinMaterialLight';
  // Each masked layer costs an offscreen buffer.
  const layerCount = canBlur ? layers : 1;
  const scrim = theme.colors.background[scrimColor];
  return (
    <View pointerEvents="none" style={style}>
      {blurLayers(layerCount, minIntensity, maxIntensity).map(({ coverEnd, intensity, mask }) => (
        <MaskedView key={coverEnd} mask={{ ...mask, from: direction }} style={StyleSheet.absoluteFill}>
          <BlurView tint={tint ?? material} intensity={intensity} style={StyleSheet.absoluteFill} />
        </MaskedView>
      ))}
      <GradientView
        colors={[withAlpha(scrim, SCRIM_ALPHA), withAlpha(scrim, SCRIM_ALPHA), withAlpha(scrim, 0)]}
        locations={[0, 0.75, 1]}
        {...gradientAxes[direction]}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}
