import { Icon } from '@design-system';

/** Grows little with the text: in a narrow row the name needs the room more. */
export const PlaceWeatherIcon = ({ name }: { name: string }) => (
  <Icon name={name} variant="multicolor" size="lg" maxFontSizeMultiplier={1.25} aria-hidden />
);
