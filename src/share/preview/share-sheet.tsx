/*
 * Holds the state of the share preview and turns weather, photo and link data into the props of
 * its view. Until the weather has loaded and the photo lookup has resolved, the cards get null
 * content and Share is disabled. The background follows from the user's choice and from whether
 * photos exist. Two contexts pass the background transition and the photo display callback down to
 * the cards. A finished share closes the preview.
 */
import { useState } from 'react';
import { useUnitsPreference } from '@/core/units';
import { useIsMounted } from '@/core/use-is-mounted';
import { useSingleFlight } from '@/core/use-single-flight';
import type { WeatherQueryInput } from '@/graphql/query-input';
import { useTranslation } from '@/i18n';
import { CARD_FACE_COLOUR, CARD_FACE_PHOTO, ShareCardDipContext, useCardDip } from '../cards/card-dip';
import { ShareCardPhotoDisplayContext } from '../cards/share-card-frame';
import { logBackgroundTap, logCardTypeTap, logNewImageTap } from '../share-analytics';
import type { ShareBackgroundKind, ShareCardType } from '../share-types';
import { useSharePlace } from '../use-share-place';
import { buildCardSummary } from './card-summary';
import { PreviewCard } from './preview-card';
import { shareForecast } from './share-forecast';
import { ShareSheetView } from './share-sheet-view';
import { useCardContent } from './use-card-content';
import { usePhotoHold } from './use-photo-hold';
import { useSharePhoto } from './use-share-photo';

/**
 * The position in this list is the card index used by the tabs, the carousel and `cardIndex`; the
 * keys are also the card types sent to analytics and the link.
 */
const CARDS = [
  { key: 'today', labelKey: 'share.preview.tabToday' },
  { key: '5day', labelKey: 'share.preview.tabFiveDay' },
] as const;

/**
 * The index must lie within `CARDS`, as the `!` hides a miss from the type checker. The view's
 * indices come from the list built from `CARDS`, so they fit.
 */
const cardAt = (index: number): ShareCardType => CARDS[index]!.key;

type ShareSheetProps = { queryInput: WeatherQueryInput | null; onClose: () => void };

/** The preview's data, state and actions. `ShareSheetView` lays them out. */
export function ShareSheet({ queryInput, onClose }: ShareSheetProps) {
  const { t } = useTranslation();
  const { resolvedUnitSystem: unitSystem } = useUnitsPreference();
  // Frozen, so that the link names the same hours as the cards however long the preview stays open.
  const [openedAtMs] = useState(Date.now);
  const [cardIndex, setCardIndex] = useState(0);
  // Null until the user picks a background or asks for a new image, which keeps the default apart
  // from a deliberate choice.
  const [backgroundChoice, setBackgroundChoice] = useState<ShareBackgroundKind | null>(null);
  const runExclusively = useSingleFlight();
  const isMounted = useIsMounted();

  const { place, linkUrl } = useSharePlace(queryInput);
  const { content, isPending } = useCardContent(queryInput, place, Math.floor(openedAtMs / 1000));
  const photo = useSharePhoto(queryInput);
  const { photoId, sources } = photo;
  const { isPhotoPending, onPhotoDisplay } = usePhotoHold(photo);

  // Without sources the result is colour whatever was chosen, but the choice is kept. Once sources
  // exist, a null choice gives photo and a choice of colour stays colour.
  const background = sources ? (backgroundChoice ?? 'photo') : 'colour';
  const isOnPhoto = background === 'photo';
  // A photo that is still pending holds things up only while the photo background is showing.
  const holding = isOnPhoto && isPhotoPending;
  const dip = useCardDip(isOnPhoto ? CARD_FACE_PHOTO : CARD_FACE_COLOUR, backgroundChoice !== null, holding);
  // `content` is filled with empty values while it loads, so it is withheld here. Waiting for the
  // photo lookup as well keeps the cards from appearing in colour and then switching.
  const readyContent = isPending || !photo.resolved ? null : content;
  const shareDisabled = !readyContent || holding || !linkUrl;

  const cards = CARDS.map(({ key, labelKey }) => ({
    key,
    label: t(labelKey),
    node: <PreviewCard card={key} content={readyContent} photoId={photoId} sources={sources} />,
  }));

  function handleCardSettle(index: number) {
    // A drag that snaps back to the same card also settles, and must not count as a change of
    // card.
    if (index !== cardIndex) logCardTypeTap(cardAt(index));
    setCardIndex(index);
  }

  function handleSelectBackground(kind: ShareBackgroundKind) {
    if (kind !== background) logBackgroundTap(kind);
    // Stored even when the kind is already showing: a press on the default photo turns it into an
    // explicit choice, without a log entry.
    setBackgroundChoice(kind);
  }

  function handleNewImage() {
    logNewImageTap();
    // Pins the background now showing as the user's choice, so `backgroundChoice` is no longer
    // null when the new image arrives.
    setBackgroundChoice(backgroundChoice ?? background);
    void photo.requestNewImage();
  }

  // Takes the card as an argument because Share can be pressed before `cardIndex` catches up. The
  // band is looked up for that same card, so it matches what is sent.
  async function handleShare(card: ShareCardType) {
    if (shareDisabled) return;
    const isFinished = await shareForecast({
      linkUrl,
      title: t('forecast.shareTitle', { location: place?.name ?? content.location }),
      unitSystem,
      openedAtMs,
      card,
      background,
      photoId: isOnPhoto ? photoId : null,
      band: content.bands[card],
    });
    // The user may have closed the preview while the share was open, and `onClose` must not run
    // again then.
    if (isFinished && isMounted.current) onClose();
  }

  return (
    <ShareCardDipContext value={dip}>
      <ShareCardPhotoDisplayContext value={onPhotoDisplay}>
        <ShareSheetView
          cards={cards}
          cardIndex={cardIndex}
          cardSummary={
            readyContent
              ? buildCardSummary(cardAt(cardIndex), readyContent, t)
              : t('forecast.splashLoadingLabel')
          }
          onCardSettle={handleCardSettle}
          background={background}
          photoSources={sources}
          band={content.bands[cardAt(cardIndex)]}
          onSelectBackground={handleSelectBackground}
          onNewImage={handleNewImage}
          newImageLoading={photo.loading}
          newImageExhausted={photo.exhausted}
          onShare={(index) => void runExclusively(() => handleShare(cardAt(index)))}
          shareDisabled={shareDisabled}
          onClose={onClose}
        />
      </ShareCardPhotoDisplayContext>
    </ShareCardDipContext>
  );
}
