import { Box, PinnedMulticolorIcon, Text, type TextProps } from '@packages/design-system';
import { type ShareCardBackground, type ShareCardPalette, shareCardPalette } from './card-palette';
import { ShareCardFrame } from './share-card-frame';

export const CARD_ICON_SIZE = 24;

export type ShareCardProps = { location: string; background: ShareCardBackground };

/** One line that ignores the system's font size: a card is a picture of a fixed size. */
export function CardText({ color, ...props }: Omit<TextProps, 'color'> & { color: string }) {
  return <Text allowFontScaling={false} numberOfLines={1} dangerouslySetColor={color} {...props} />;
}

/** Keeps its place when the service names no icon. */
export function CardIcon({ name, palette }: { name: string | null; palette: ShareCardPalette }) {
  return (
    <Box width={CARD_ICON_SIZE} height={CARD_ICON_SIZE}>
      <PinnedMulticolorIcon name={name} scheme={palette.iconScheme} size={CARD_ICON_SIZE} />
    </Box>
  );
}

/** Stands in for either card when its data is incomplete. */
export function ShareNumberlessCard({ location, background }: ShareCardProps) {
  const palette = shareCardPalette(background, 'today');
  return (
    <ShareCardFrame background={background} palette={palette}>
      <CardText testID="share-numberless-card" variant="label3" color={palette.text}>
        {location}
      </CardText>
    </ShareCardFrame>
  );
}
