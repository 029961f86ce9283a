import type { BottomSheetBackgroundProps } from '@gorhom/bottom-sheet';
import { Box } from '@packages/design-system';

type WeatherSheetBackgroundProps = Pick<BottomSheetBackgroundProps, 'pointerEvents' | 'style'>;

/** In a file of its own, so that the first frame can show it without loading the sheet. */
export const WeatherSheetBackground = ({ pointerEvents, style }: WeatherSheetBackgroundProps) => (
  <Box
    backgroundColor="elevation-0"
    borderColor="elevation-0"
    borderWidth="thin"
    borderRadius="lg"
    pointerEvents={pointerEvents}
    style={style}
  />
);
