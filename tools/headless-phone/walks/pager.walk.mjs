import { FIRST_CARD, LONDON, NEW_ORLEANS, onboarded, place, PLACES_KEY, walk } from '../walk.mjs';

const MUMBAI = place(1002, 'Mumbai');

/** The header's place and the index of the page in view. */
const shown = ({ root, texts }) => [texts()[0], pagerIn(root).page];
const pagerIn = (view) =>
  view.name === 'RNCViewPager' ? view : view.children.map(pagerIn).find((found) => found);
const untilShown = (phone, name, page) =>
  phone.until(`${name} on page ${page}`, () => shown(phone).join() === `${name},${page}`);

walk('a saved search result comes into view', { storage: onboarded(LONDON) }, async (phone) => {
  await phone.find(FIRST_CARD);
  await phone.press('Search places');
  await phone.press('Add place');
  await phone.type('Seattle');
  await phone.press(/^Seattle/);
  await phone.until('the saved place', () => phone.state.storage[PLACES_KEY].includes('Seattle'));
  await untilShown(phone, 'Seattle', 1);
});

walk(
  'a turn that is dragged back selects the old place again',
  { storage: onboarded(LONDON, NEW_ORLEANS, MUMBAI) },
  async (phone) => {
    await phone.find(FIRST_CARD);
    await phone.rest();
    await phone.press('Page 3 of 3');
    await phone.until('the turn', () => pagerIn(phone.root).turn);
    await phone.turnPage(0);
    await untilShown(phone, 'London', 0);
  },
);
