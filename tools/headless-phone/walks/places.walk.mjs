import { FIRST_CARD, LONDON, NEW_ORLEANS, onboarded, PLACES_KEY, walk } from '../walk.mjs';

walk('places are reordered by dragging', { storage: onboarded(LONDON, NEW_ORLEANS) }, async (phone) => {
  await phone.find(FIRST_CARD);
  await phone.press('Search places');
  await phone.press('Edit');
  await phone.rest();
  await phone.drag('Reorder London', 0, 120);
  await phone.rest();
  await phone.press('Done with editing places');
  await phone.until('the new order', () => /New Orleans.*London/.test(phone.state.storage[PLACES_KEY]));
  phone.back();
  await phone.find(FIRST_CARD);
});
