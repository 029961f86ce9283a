import Slider from '@react-native-community/slider';
import { StyleSheet } from 'react-native';
import type { SliderViewProps } from './slider-view';

export type { SliderViewProps } from './slider-view';

/** Android maps a touch to the width between the native bar's side paddings, whatever the size of its thumb. */
const NATIVE_SIDE_PADDING = 16;

export const SliderView = ({ backgroundColor, onSlidingStart, ...sliderProps }: SliderViewProps) => (
  <Slider
    {...sliderProps}
    style={[styles.slider, { marginHorizontal: sliderProps.thumbSize / 2 - NATIVE_SIDE_PADDING }]}
    importantForAccessibility="no-hide-descendants"
    minimumValue={0}
    lowerLimit={0}
    upperLimit={sliderProps.maximumValue}
    step={1}
    minimumTrackTintColor={backgroundColor}
    maximumTrackTintColor={backgroundColor}
    thumbTintColor="transparent"
    onSlidingStart={() => onSlidingStart()}
  />
);

// The library applies the style to a wrapper. Only in a row does the native bar inside stretch to the wrapper's height.
const styles = StyleSheet.create({ slider: { flex: 1, flexDirection: 'row' } });
