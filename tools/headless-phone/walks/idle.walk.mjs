import assert from 'node:assert/strict';
import { everyView, FIRST_CARD, LONDON, NEW_ORLEANS, onboarded, place, walk } from '../walk.mjs';

const skeletons = (phone) =>
  everyView(phone.root).filter(({ props }) => props.testID === 'current-conditions-skeleton');

/** Waits until no animation has updated a view for some 60 frames. */
function waitForAnimationsToStop(phone) {
  let [lastCount, polls] = [];
  return phone.until('the animations to stop', () => {
    polls = lastCount === phone.root.updateCount ? polls + 1 : 0;
    lastCount = phone.root.updateCount;
    return polls >= 30;
  });
}

walk(
  'the skeletons of a page out of view do not animate',
  { storage: onboarded(LONDON, NEW_ORLEANS, place(1001, 'Third')) },
  async (phone) => {
    await phone.find(FIRST_CARD);
    await phone.until('the unfetched third page', () => skeletons(phone).length === 1);
    await waitForAnimationsToStop(phone);
    assert.equal(skeletons(phone).length, 1);
  },
);

walk(
  'skeletons pulse in view, and stop under another screen',
  { storage: onboarded(LONDON), isOffline: true },
  async (phone) => {
    const group = (await phone.find('current-conditions-skeleton')).parent;
    const pulse = async () => {
      await phone.until('the skeleton to brighten', () => group.props.opacity > 0.7);
      await phone.until('the skeleton to dim', () => group.props.opacity < 0.6);
    };
    await pulse();

    await phone.press('Search places');
    await phone.press('Edit');
    await waitForAnimationsToStop(phone);

    await phone.press('Done with editing places');
    phone.back();
    await pulse();
  },
);
