/*
 * Shows the share cards in a row with the current card at full size and its neighbours scaled
 * down. The parent owns `index` and `scrollX`, while `CardTrack` moves `scrollX` for drags and
 * glides. A move can start from a drag, from the handle's `glideTo`, or from a changed `index`,
 * and `currentCard` records the latest target so that one move does not start another. The size
 * and shift of every card derive from `scrollX`, so they follow the movement without a React
 * render.
 */
import {
  type ReactNode,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  clamp,
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
} from 'react-native-reanimated';
import { AdjustableChart } from '@packages/design-system';
import { useReduceMotion } from '@packages/platform/accessibility';
import { SHARE_CARD_PEEK_SCALE, SHARE_CARD_SIZE, ShareCardPeekContext } from '../cards/share-card-frame';
import type { ShareCardType } from '../share-types';
import { CardTrack } from './card-track';
import { type CardTrackHandle, SHARE_CARD_GAP, SHARE_CARD_STEP } from './card-track-shared';

/** The track clips its content, and would cut off the cards' shadows. */
const SHADOW_ROOM = 40;
/** Moves a scaled-down card toward the centre, which keeps the gap between the cards. */
const PEEK_SHIFT = (SHARE_CARD_SIZE * (1 - SHARE_CARD_PEEK_SCALE)) / 2;

export type CarouselCard = { key: ShareCardType; label: string; node: ReactNode };

export type ShareCardCarouselHandle = {
  /** Does nothing when the carousel already stands on that card or glides to it. */
  glideTo: (index: number, onArrive?: (index: number) => void) => void;
};

type ShareCardCarouselProps = {
  ref?: Ref<ShareCardCarouselHandle>;
  index: number;
  scrollX: SharedValue<number>;
  onSettle: (index: number) => void;
  cards: CarouselCard[];
  accessibilityLabel: string;
  accessibilityValue: string;
  accessibilityHint: string;
  nextCardLabel: string;
  previousCardLabel: string;
};

export function ShareCardCarousel({
  ref,
  index,
  scrollX,
  onSettle,
  cards,
  accessibilityLabel,
  accessibilityValue,
  accessibilityHint,
  nextCardLabel,
  previousCardLabel,
}: ShareCardCarouselProps) {
  const isReduceMotion = useReduceMotion();
  // Zero until the first layout, when the side padding is held at 0. Afterwards the padding is
  // half the spare width, which centres the first card at offset 0.
  const [width, setWidth] = useState(0);
  const track = useRef<CardTrackHandle>(null);
  // The card that the track stands on or is heading for. It runs ahead of `index` during a glide
  // that was started through the handle.
  const currentCard = useRef(index);

  function glideTo(next: number, onArrive?: (index: number) => void) {
    if (next === currentCard.current) return;
    // Set before the move starts, so that a second request for the same card during the glide is
    // ignored.
    currentCard.current = next;
    const arrive = () => onArrive?.(next);
    // With reduced motion there is no animation to wait for, so the arrival is reported within the
    // same call.
    if (isReduceMotion) {
      track.current?.jumpTo(next * SHARE_CARD_STEP);
      arrive();
    } else {
      // `arrive` runs only if the glide completes. A drag or a newer glide that interrupts it
      // drops the callback, and the later move reports its own card.
      track.current?.glideTo(next * SHARE_CARD_STEP, arrive);
    }
  }

  useImperativeHandle(ref, () => ({ glideTo }));

  // An effect event reads the latest motion setting without making it a dependency, so the effect
  // runs for a new `index` and not for a changed setting.
  const followIndex = useEffectEvent((next: number) => glideTo(next));
  // On mount, and after a move that already recorded its card, `glideTo` finds nothing to do. A
  // step from `handleStep` is what really moves the track here.
  useEffect(() => followIndex(index), [index]);

  // The track is already snapping to this card. Recording it first stops the effect from starting
  // a second glide when the new `index` arrives.
  function handleDragSettle(card: number) {
    currentCard.current = card;
    onSettle(card);
  }

  // Reports the card without moving the track or touching `currentCard`; the glide follows from
  // the parent's new `index`. At index 0 a step of -1 clamps back to 0 and reports nothing.
  function handleStep(step: number) {
    const next = clamp(index + step, 0, cards.length - 1);
    if (next !== index) onSettle(next);
  }

  return (
    <AdjustableChart
      accessibilityLabel={accessibilityLabel}
      accessibilityHint={accessibilityHint}
      valueText={accessibilityValue}
      incrementLabel={nextCardLabel}
      decrementLabel={previousCardLabel}
      selectedIndex={index}
      count={cards.length}
      onStep={handleStep}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={styles.carousel}
    >
      <CardTrack
        ref={track}
        initialIndex={index}
        count={cards.length}
        scrollX={scrollX}
        onSettle={handleDragSettle}
        rowStyle={[styles.row, { paddingHorizontal: Math.max(0, (width - SHARE_CARD_SIZE) / 2) }]}
      >
        {cards.map((card, cardIndex) => (
          <CarouselItem key={card.key} index={cardIndex} scrollX={scrollX} card={card} />
        ))}
      </CardTrack>
    </AdjustableChart>
  );
}

type CarouselItemProps = { index: number; scrollX: SharedValue<number>; card: CarouselCard };

function CarouselItem({ index, scrollX, card }: CarouselItemProps) {
  // Negative while the card is to the right of the centre.
  const steps = useDerivedValue(() => clamp(scrollX.get() / SHARE_CARD_STEP - index, -1, 1));
  // Distance from the centre without its direction: 0 for the centred card, 1 for a card one step
  // or more away.
  const peek = useDerivedValue(() => Math.abs(steps.get()));
  // With the track at 0, card 1 has `steps` -1, so it moves left by `PEEK_SHIFT` and shrinks to
  // the full peek scale. Halfway there, both effects are half as strong.
  const motion = useAnimatedStyle(() => ({
    transform: [
      { translateX: steps.get() * PEEK_SHIFT },
      { scale: 1 - (1 - SHARE_CARD_PEEK_SCALE) * peek.get() },
    ],
  }));
  return (
    <Animated.View testID={`share-card-${card.key}`} style={motion}>
      <ShareCardPeekContext value={peek}>{card.node}</ShareCardPeekContext>
    </Animated.View>
  );
}

/**
 * The negative margin takes back the height added for the shadows, so the content below keeps its
 * distance from the cards.
 */
const styles = StyleSheet.create({
  carousel: { width: '100%', height: SHARE_CARD_SIZE + SHADOW_ROOM, marginBottom: -SHADOW_ROOM },
  row: { flexDirection: 'row', alignItems: 'center', gap: SHARE_CARD_GAP, paddingBottom: SHADOW_ROOM },
});
