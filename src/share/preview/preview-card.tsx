/*
 * Turns loaded card content into the card the carousel shows. Without content it draws a
 * placeholder; otherwise it renders the same card once for each available background and hands
 * these faces to `ShareCardFaces`.
 */
import type { LocationPhotoSource } from '@/weather/location-photo';
import { CARD_FACE_COLOUR, CARD_FACE_PHOTO } from '../cards/card-dip';
import type { ShareCardBackground } from '../cards/card-palette';
import { ShareCardFaces, ShareCardPlaceholder } from '../cards/share-card-frame';
import { ShareFiveDayCard } from '../cards/share-five-day-card';
import { ShareTodayCard } from '../cards/share-today-card';
import type { ShareCardType } from '../share-types';
import type { CardContent } from './use-card-content';

type PreviewCardProps = {
  card: ShareCardType;
  /** Null while loading. */
  content: CardContent | null;
  photoId: string | null;
  sources: LocationPhotoSource[] | null;
};

/** One card, with a face for each background that the place offers. */
export function PreviewCard({ card, content, photoId, sources }: PreviewCardProps) {
  if (!content) return <ShareCardPlaceholder />;

  const { location, temperature, slots, rows, bands } = content;
  // Both faces are built by this one function, so they differ in their background and not in their
  // weather data.
  const renderOn = (background: ShareCardBackground) =>
    card === 'today' ? (
      <ShareTodayCard location={location} temperature={temperature} slots={slots} background={background} />
    ) : (
      <ShareFiveDayCard location={location} rows={rows} background={background} />
    );
  const colour = { id: CARD_FACE_COLOUR, node: renderOn({ kind: 'colour', band: bands[card] }) };
  // A photo face needs both the id and the sources. While either is null, the card has its colour
  // face alone.
  const photo = photoId &&
    sources && { id: CARD_FACE_PHOTO, node: renderOn({ kind: 'photo', sources, photoId }) };
  return <ShareCardFaces faces={photo ? [colour, photo] : [colour]} />;
}
