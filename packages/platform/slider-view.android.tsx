import Slider from '@react-native-community/slider';
import { StyleSheet } from 'react-native';
import type { SliderViewProps } from './slider-view';

export type { SliderViewProps } from './slider-view';

export const SliderView = ({ backgroundColor, onSlidingStart, ...sliderProps }: SliderViewProps) => (
  <Slider
    {...sliderProps}
    style={styles.slider}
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

const styles = StyleSheet.create({ slider: { flex: 1 } });
