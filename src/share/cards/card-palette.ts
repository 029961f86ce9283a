/*
 * Chooses a card's colours from its background. On a colour, the band picks a hue, and two steps
 * of that hue give the fill and the text; on a photo there is no fill, and light text comes from
 * the dark theme. The cards and their frame read the resulting palette.
 */
import type { LocationPhotoSource } from '@/weather/location-photo';
import { themes, withAlpha } from '@packages/design-system';
import type { ShareBand, ShareCardType } from '../share-types';

export type ShareCardBackground =
  | { kind: 'colour'; band: ShareBand }
  | { kind: 'photo'; sources: LocationPhotoSource[]; photoId: string };

export type ShareCardPalette = {
  /** Null on a photo. */
  fill: string | null;
  text: string;
  precip: string;
  precipOpacity: number;
  iconScheme: 'light' | 'dark';
  textShadow: boolean;
};

// A card previews what the recipient will see, so it does not follow the user's theme.
const { spectrum } = themes.light.colors;
const { foreground: onPhoto } = themes.dark.colors;

const bandHues = { cold: 'blue', mild: 'lime', warm: 'orange' } as const;

export const SHARE_CARD_SCRIM = withAlpha(spectrum['carbon-15'], 0.65);
export const SHARE_CARD_TEXT_SHADOW = withAlpha(spectrum['carbon-15'], 0.1);

/**
 * The key is put together from hue and step: a cold band gives `blue-3` here and `blue-13` for the
 * text.
 */
export const bandFill = (band: ShareBand): string => spectrum[`${bandHues[band]}-3`];

export function shareCardPalette(background: ShareCardBackground, card: ShareCardType): ShareCardPalette {
  if (background.kind === 'photo') {
    return {
      fill: null,
      text: onPhoto[card === '5day' ? 'always/white' : 'primary'],
      precip: onPhoto['info-secondary'],
      precipOpacity: 1,
      iconScheme: 'dark',
      textShadow: true,
    };
  }
  // Rain chances share the text colour here, so only the lower opacity sets them apart.
  const text = spectrum[`${bandHues[background.band]}-13`];
  return {
    fill: bandFill(background.band),
    text,
    precip: text,
    precipOpacity: 0.8,
    iconScheme: 'light',
    textShadow: false,
  };
}
