import type { PropsWithChildren, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { clamp, Easing, type SharedValue } from 'react-native-reanimated';
import { SHARE_CARD_SIZE } from '../cards/share-card-frame';

export const SHARE_CARD_GAP = 16;
export const SHARE_CARD_STEP = SHARE_CARD_SIZE + SHARE_CARD_GAP;
export const GLIDE_TIMING = { duration: 450, easing: Easing.bezier(0.2, 0.9, 0.3, 1) };

export const nearestCard = (offset: number, count: number): number =>
  clamp(Math.round(offset / SHARE_CARD_STEP), 0, count - 1);

export type CardTrackHandle = {
  jumpTo: (offset: number) => void;
  /** `onArrive` is not called when a drag or another glide interrupts this one. */
  glideTo: (offset: number, onArrive: () => void) => void;
};

/** The draggable, snapping row under the carousel. The browser and Android each have their own. */
export type CardTrackProps = PropsWithChildren<{
  ref: Ref<CardTrackHandle>;
  initialIndex: number;
  count: number;
  /** Written by the track on every frame of a movement. */
  scrollX: SharedValue<number>;
  /** A drag has ended on this card. */
  onSettle: (index: number) => void;
  rowStyle: StyleProp<ViewStyle>;
}>;
