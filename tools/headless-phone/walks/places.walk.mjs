import assert from 'node:assert/strict';
import { visibleViews } from '../device/input.mjs';
import {
  everyView,
  FIRST_CARD,
  frameOf,
  LONDON,
  NEW_ORLEANS,
  onboarded,
  place,
  PLACES_KEY,
  walk,
} from '../walk.mjs';

const TOKYO = place(1001, 'Tokyo');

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

walk(
  'a double press removes one place',
  { storage: onboarded(LONDON, NEW_ORLEANS, TOKYO) },
  async (phone) => {
    await phone.find(FIRST_CARD);
    await phone.press('Search places');
    await phone.press('Edit');
    await phone.rest();
    const { x, y, width, height } = frameOf(await phone.find('Remove London'));
    const point = [x + width / 2, y + height / 2];
    const pressedAt = performance.now();
    await phone.press(point);
    await phone.until('the next place under the finger', () =>
      visibleViews(phone.root).some(
        (view) =>
          view.props.accessibilityLabel === 'Remove New Orleans' && Math.abs(frameOf(view).y - y) < 10,
      ),
    );
    // Touches take their time from this clock. On a busy machine the row arrives later than on a phone.
    performance.now = () => pressedAt + 300;
    await phone.press(point);
    delete performance.now;
    await phone.rest();
    const removable = () => phone.texts().filter((text) => text.startsWith('Remove'));
    assert.deepEqual(removable(), ['Remove New Orleans', 'Remove Tokyo']);
    await phone.press(point);
    await phone.until('a later press to remove the next', () => removable().length === 1);
  },
);
