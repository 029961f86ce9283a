/*
 * Lays out the share preview: tabs in the header, then the carousel, the new image button, the
 * background picker and Share. It keeps no React state; the parent supplies the data and receives
 * the actions. One shared offset, `scrollX`, ties the carousel to the tabs, so the pill moves with
 * the cards during a drag or a glide. `settledCard` holds the latest picked card, while
 * `cardIndex` catches up when a tab's glide arrives.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDerivedValue, useSharedValue } from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import type { LocationPhotoSource } from '@/weather/location-photo';
import { Box, Button, CardDivider, Sheet, VStack } from '@packages/design-system';
import type { ShareBackgroundKind, ShareBand } from '../share-types';
import { SHARE_CARD_STEP } from './card-track-shared';
import { ShareBackgroundPicker } from './share-background-picker';
import { type CarouselCard, ShareCardCarousel, type ShareCardCarouselHandle } from './share-card-carousel';
import { ShareCardToggle } from './share-card-toggle';

type ShareSheetViewProps = {
  cards: CarouselCard[];
  /**
   * The card last reported through `onCardSettle`; it feeds the tabs' accessibility state and the
   * carousel.
   */
  cardIndex: number;
  cardSummary: string;
  onCardSettle: (index: number) => void;
  background: ShareBackgroundKind;
  /**
   * Null when there is no photo to offer, which disables the photo option of the picker.
   */
  photoSources: LocationPhotoSource[] | null;
  band: ShareBand;
  onSelectBackground: (kind: ShareBackgroundKind) => void;
  onNewImage: () => void;
  newImageLoading: boolean;
  newImageExhausted: boolean;
  /**
   * Receives the picked card's index, which may differ from `cardIndex` while the carousel glides.
   */
  onShare: (index: number) => void;
  shareDisabled: boolean;
  onClose: () => void;
};

export function ShareSheetView({
  cards,
  cardIndex,
  cardSummary,
  onCardSettle,
  background,
  photoSources,
  band,
  onSelectBackground,
  onNewImage,
  newImageLoading,
  newImageExhausted,
  onShare,
  shareDisabled,
  onClose,
}: ShareSheetViewProps) {
  const { t } = useTranslation();
  const carousel = useRef<ShareCardCarouselHandle>(null);
  // `cardIndex` counts only on the first render. From then on the carousel's track moves the
  // value, and a new `cardIndex` reaches it through the carousel's own effect.
  const scrollX = useSharedValue(cardIndex * SHARE_CARD_STEP);
  // One step of the track is one card, so an offset of half a step gives 0.5, midway between tabs
  // 0 and 1.
  const position = useDerivedValue(() => scrollX.get() / SHARE_CARD_STEP);
  // Ahead of `cardIndex` during a glide, so that Share sends the card that the user has just picked.
  const settledCard = useRef(cardIndex);
  const isOnPhoto = background === 'photo';

  // Used for drags and accessibility steps. The ref is set first, so a Share press before the
  // parent renders again already gets the new card.
  function handleSettle(index: number) {
    settledCard.current = index;
    onCardSettle(index);
  }

  // Only a completed glide calls `onCardSettle`. If a drag interrupts it, `handleSettle` puts the
  // dragged card in the ref instead.
  function handleTabSelect(index: number) {
    // Compared with the ref and not with `cardIndex`. During a glide from 0 to 1 `cardIndex` is
    // still 0, and a press on tab 0 must turn the carousel back rather than be ignored.
    if (index === settledCard.current) return;
    settledCard.current = index;
    // Passing `onCardSettle` delays the parent's update until the cards stand still. Without a
    // mounted carousel there is no glide to wait for, so the card is reported at once.
    if (carousel.current) carousel.current.glideTo(index, onCardSettle);
    else onCardSettle(index);
  }

  return (
    <Sheet edges={['top', 'bottom']} style={styles.grow}>
      <Sheet.Header
        backgroundColor="elevation-1"
        titleSlot={
          <ShareCardToggle
            labels={cards.map(({ label }) => label)}
            selectedIndex={cardIndex}
            position={position}
            onSelect={handleTabSelect}
            accessibilityLabel={t('share.preview.cardTabs')}
            accessibilityHint={t('share.preview.cardHint')}
          />
        }
        right={{ kind: 'close', accessibilityLabel: t('share.preview.close'), onPress: onClose }}
      />
      <Sheet.Content
        bounces={false}
        overScrollMode="never"
        tabIndex={-1}
        contentContainerStyle={styles.content}
      >
        <VStack gap="8" spacingTop="8">
          <VStack gap="4" alignItems="center">
            <ShareCardCarousel
              ref={carousel}
              index={cardIndex}
              scrollX={scrollX}
              onSettle={handleSettle}
              cards={cards}
              accessibilityLabel={t('share.preview.cardLabel')}
              accessibilityValue={cardSummary}
              accessibilityHint={t('share.preview.cardHint')}
              nextCardLabel={t('share.preview.nextCard')}
              previousCardLabel={t('share.preview.previousCard')}
            />
            {/* Hidden, not unmounted: the layout stays put when the background changes. */}
            <View aria-hidden={!isOnPhoto} style={!isOnPhoto && styles.hidden}>
              <Button
                variant="brand-tertiary"
                size="md"
                startIcon="Refresh"
                loading={newImageLoading}
                disabled={!isOnPhoto || newImageExhausted}
                onPress={onNewImage}
                accessibilityLabel={t('share.preview.newImage')}
                accessibilityHint={t('share.preview.newImageHint')}
              >
                {t('share.preview.newImage')}
              </Button>
            </View>
          </VStack>
          <CardDivider />
          <ShareBackgroundPicker
            selected={background}
            photoSources={photoSources}
            band={band}
            onSelect={onSelectBackground}
          />
          <Box spacingHorizontal="6">
            <Button
              testID="share-forecast-button"
              variant="brand"
              size="lg"
              disabled={shareDisabled}
              onPress={() => onShare(settledCard.current)}
              accessibilityLabel={t('share.preview.share')}
              accessibilityHint={t('share.preview.shareHint')}
            >
              {t('share.preview.share')}
            </Button>
          </Box>
        </VStack>
      </Sheet.Content>
    </Sheet>
  );
}

/**
 * `hidden` keeps the button's space but lets no press through, matching its `disabled` state off
 * the photo background.
 */
const styles = StyleSheet.create({
  // Not `flex: 1`, whose basis of 0 would collapse a sheet that is sized to its content.
  grow: { flexGrow: 1 },
  content: { flexGrow: 1, justifyContent: 'center', paddingBottom: 16 },
  hidden: { opacity: 0, pointerEvents: 'none' },
});
