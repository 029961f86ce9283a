import { createContext, useEffect, useState } from 'react';
import {
  Easing,
  type SharedValue,
  useAnimatedReaction,
  useSharedValue,
  withDelay,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { useReduceMotion } from '@packages/platform/accessibility';

export const CARD_FACE_COLOUR = 0;
export const CARD_FACE_PHOTO = 1;

/** Underdamped: the card overshoots its size a little. */
export const POP_SPRING = { mass: 1, stiffness: 224, damping: 18.5 };
const DIP_TIMING = { duration: 130, easing: Easing.bezier(0.42, 0, 1, 1) };
/** The peeking card trails the centred one, so a change ripples outward. */
const SIDE_DELAY_MS = 40;

const REST = 0;
const DIPPING = 1;
const DOWN = 2;

/** Depth (0 at rest, 1 at the bottom) and visible face of the centred card and of the card beside it. */
export type CardDipMotion = Record<'dip' | 'sideDip' | 'shown' | 'sideShown', SharedValue<number>>;

type CardDipIntent = { face: number; holding: boolean; instant: boolean };

type Machine = CardDipMotion & {
  intent: SharedValue<CardDipIntent>;
  phase: SharedValue<number>;
  sidePhase: SharedValue<number>;
  /** Raised whenever a dip is started or dropped, which disarms the completion callbacks of the previous one. */
  generation: SharedValue<number>;
};

export const ShareCardDipContext = createContext<CardDipMotion | null>(null);

// A worklet captures the functions it calls where it is defined, so callees come first.

function nextGeneration({ generation }: Machine): number {
  'worklet';
  generation.set(generation.get() + 1);
  return generation.get();
}

function popCentre({ phase, dip }: Machine) {
  'worklet';
  phase.set(REST);
  dip.set(withSpring(0, POP_SPRING));
}

function popSide({ shown, sideShown, sidePhase, sideDip }: Machine, isDelayed: boolean) {
  'worklet';
  sideShown.set(shown.get());
  sidePhase.set(REST);
  const pop = withSpring(0, POP_SPRING);
  sideDip.set(isDelayed ? withDelay(SIDE_DELAY_MS, pop) : pop);
}

function reachCentreBottom(machine: Machine) {
  'worklet';
  machine.phase.set(DOWN);
  const { face, holding } = machine.intent.get();
  if (holding) return;
  machine.shown.set(face);
  popCentre(machine);
  if (machine.sidePhase.get() === DOWN) popSide(machine, true);
}

function reachSideBottom(machine: Machine) {
  'worklet';
  machine.sidePhase.set(DOWN);
  if (machine.phase.get() !== DOWN) popSide(machine, false);
}

function startDip(machine: Machine) {
  'worklet';
  const generation = nextGeneration(machine);
  const descend = (atBottom: (machine: Machine) => void) =>
    withTiming(1, DIP_TIMING, (hasFinished) => {
      if (hasFinished && machine.generation.get() === generation) atBottom(machine);
    });
  machine.phase.set(DIPPING);
  machine.sidePhase.set(DIPPING);
  machine.dip.set(descend(reachCentreBottom));
  machine.sideDip.set(withDelay(SIDE_DELAY_MS, descend(reachSideBottom)));
}

function abandonDip(machine: Machine) {
  'worklet';
  if (machine.phase.get() === REST && machine.sidePhase.get() === REST) return;
  nextGeneration(machine);
  popCentre(machine);
  popSide(machine, true);
}

function showAtOnce(machine: Machine, face: number) {
  'worklet';
  nextGeneration(machine);
  // Assigning a plain value cancels the running animation.
  machine.dip.set(0);
  machine.sideDip.set(0);
  machine.phase.set(REST);
  machine.sidePhase.set(REST);
  machine.shown.set(face);
  machine.sideShown.set(face);
}

function applyIntent(machine: Machine, { face, holding, instant }: CardDipIntent) {
  'worklet';
  if (instant) showAtOnce(machine, face);
  else if (face === machine.shown.get() && !holding) abandonDip(machine);
  else if (machine.phase.get() === DOWN) reachCentreBottom(machine);
  else if (machine.phase.get() === REST) startDip(machine);
  // A dip under way reads the latest intent when it reaches the bottom.
}

/**
 * Changes the cards' face behind a dip: they shrink and darken, swap faces at the bottom, wait there while `holding`,
 * and spring back. All of it runs on the UI thread.
 */
export function useCardDip(face: number, animate: boolean, holding: boolean): CardDipMotion {
  const instant = useReduceMotion() || !(animate || holding);
  const intent = useSharedValue<CardDipIntent>({ face, holding, instant });
  const [machine] = useState<Machine>({
    dip: useSharedValue(0),
    sideDip: useSharedValue(0),
    shown: useSharedValue(face),
    sideShown: useSharedValue(face),
    intent,
    phase: useSharedValue(REST),
    sidePhase: useSharedValue(REST),
    generation: useSharedValue(0),
  });
  // Only these four: an animated style re-runs for every shared value that it captures.
  const [motion] = useState(() => {
    const { dip, sideDip, shown, sideShown } = machine;
    return { dip, sideDip, shown, sideShown };
  });

  useEffect(() => intent.set({ face, holding, instant }), [intent, face, holding, instant]);
  useAnimatedReaction(
    () => intent.get(),
    (latest, previous) => {
      // Without the worklets Babel plugin, as in unit tests, the reaction also fires for every value of `machine`.
      if (latest !== previous) applyIntent(machine, latest);
    },
    [intent, machine],
  );
  return motion;
}
