import { type StyleProp, View, type ViewStyle } from 'react-native';
import { StyleSheet, useUnistyles } from 'react-native-unistyles';
import { useReduceTransparency } from '@platform/accessibility';
import { type BlurTint, BlurView } from '@platform/blur-view';
import { MaskedView } from '@platform/masked-view';
import { Box } from '../../primitives/box';
import { blurLayers } from './blur-layers';

export type ProgressiveBlurProps = {
  style?: StyleProp<ViewStyle>;
  /** How many blurs lie over one another. */
  layers?: number;
  minIntensity?: number;
  maxIntensity?: number;
  tint?: BlurTint;
  /** The edge at which the blur is strongest. */
  direction?: 'top' | 'bottom';
};

/** Blurs what lies beneath, strongest at one edge and fading towards the other. Touches pass through. */
export function ProgressiveBlur({
  style,
  layers = 4,
  minIntensity = 6,
  maxIntensity = 18,
  tint,
  direction = 'top',
}: ProgressiveBlurProps) {
  const { rt } = useUnistyles();
  const isOpaque = useReduceTransparency();
  if (isOpaque) return <Box backgroundColor="secondary" pointerEvents="none" style={style} />;

  const material = rt.themeName === 'dark' ? 'systemUltraThinMaterialDark' : 'systemUltraThinMaterialLight';
  return (
    <View pointerEvents="none" style={style}>
      {blurLayers(layers, minIntensity, maxIntensity).map(({ coverEnd, intensity, mask }) => (
        <MaskedView key={coverEnd} mask={{ ...mask, from: direction }} style={StyleSheet.absoluteFill}>
          <BlurView tint={tint ?? material} intensity={intensity} style={StyleSheet.absoluteFill} />
        </MaskedView>
      ))}
    </View>
  );
}
