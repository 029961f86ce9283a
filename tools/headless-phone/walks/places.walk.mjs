import assert from 'node:assert/strict';
import { everyView, FIRST_CARD, LONDON, NEW_ORLEANS, onboarded, PLACES_KEY, walk } from '../walk.mjs';

walk('places are reordered by dragging', { storage: onboarded(LONDON, NEW_ORLEANS) }, async (phone) => {
  await phone.find(FIRST_CARD);
  await phone.press('Search places');
  await phone.find('Edit');
  // The footer's blur is only a tint here, so it gets one masked layer in place of four.
  assert.equal(everyView(phone.root).filter(({ name }) => name.includes('BlurView')).length, 1);
  await phone.press('Edit');
  await phone.rest();
  await phone.drag('Reorder London', 0, 120);
  await phone.rest();
  await phone.press('Done with editing places');
  await phone.until('the new order', () => /New Orleans.*London/.test(phone.state.storage[PLACES_KEY]));
  phone.back();
  await phone.find(FIRST_CARD);
});

walk(
  'a picked-up place takes the screen reader’s focus',
  { storage: onboarded(LONDON, NEW_ORLEANS) },
  async (phone) => {
    await phone.find(FIRST_CARD);
    await phone.press('Search places');
    await phone.press('Edit');
    await phone.press('Reorder London');
    const target = await phone.find('Keep London where it is');
    await phone.until('the focus', () => phone.root.accessibilityFocus === target);
  },
);

/** The effects that expo-haptics plays on Android 8; it rejects the others there. */
const EFFECTS_OF_ANDROID_8 = ['clock-tick', 'context-click', 'keyboard-tap', 'long-press', 'virtual-key'];
const played = [];
function performHapticsAsync(effect) {
  if (!EFFECTS_OF_ANDROID_8.includes(effect)) throw new Error(`Unsupported haptic type: ${effect}`);
  played.push(effect);
}

walk(
  'a drag gives haptic feedback on Android 8',
  {
    storage: onboarded(LONDON, NEW_ORLEANS),
    apiLevel: 26,
    results: { ExpoHaptics: { performHapticsAsync } },
  },
  async (phone) => {
    await phone.find(FIRST_CARD);
    await phone.press('Search places');
    await phone.press('Edit');
    await phone.rest();
    await phone.drag('Reorder London', 0, 120);
    await phone.until('feedback at the pick-up and the drop', () => played.length === 2);
  },
);
