import { everyView, LONDON, NEW_ORLEANS, onboarded, raiseSheet, walk } from '../walk.mjs';

walk(
  'the sheet, its cards and the pager respond to gestures',
  { storage: onboarded(LONDON, NEW_ORLEANS) },
  async (phone) => {
    await phone.find('weather-sheet');
    await phone.rest();
    await phone.drag([200, 200], 0, 200);
    await phone.until('the refresh', () => everyView(phone.root).some(({ props }) => props.animating));
    await raiseSheet(phone);
    await phone.scroll(/degrees at/, { x: 300 });
    await phone.tap('AndroidHorizontalScrollView');
    await phone.press(await phone.bringIntoView(/^Mon, /));
    await phone.drag(await phone.bringIntoView(/^Tree pollen/), 150, 0);
    await phone.bringIntoView(/^Illumination/);

    await phone.turnPage(1);
    await phone.find('3 weather alerts');
    phone.setAppState('background');
    phone.setAppState('active');
    await phone.rest();
  },
);
