import { Icon } from '@packages/design-system';

/** Font scaling is capped to leave a narrow row enough width for the name. */
export const PlaceWeatherIcon = ({ name }: { name: string }) => (
  <Icon name={name} variant="multicolor" size="lg" maxFontSizeMultiplier={1.25} aria-hidden />
);
