import assert from 'node:assert/strict';
import { FIRST_CARD, frameOf, NEW_ORLEANS, onboarded, walk, raiseSheet } from '../walk.mjs';

const storage = onboarded(NEW_ORLEANS);

walk('the alerts open from their chip and are paged through', { storage }, async (phone) => {
  await phone.press('3 weather alerts');
  await phone.press(/, until /);
  await phone.find('Affected area');
  await phone.press('Page 3 of 3');
  await phone.rest();
  await phone.press('Back to alerts list');
  await phone.find('3 alerts');
  await phone.press('Close');
  await phone.find(FIRST_CARD);
});

walk('every condition opens, and its chart follows a tap and a drag', { storage }, async (phone) => {
  await raiseSheet(phone);
  await phone.press(await phone.bringIntoView(/\bmph\b/));
  await phone.press('Tomorrow');
  const chart = await phone.find(/^Hourly wind speed chart/);
  const selectedHour = () => chart.props.accessibilityValue.text;
  await phone.rest();
  assert.match(selectedHour(), /^00:00/);
  await phone.tap(/^Hourly wind speed chart/);
  await phone.until('noon', () => /^1[12]:00/.test(selectedHour()));
  await phone.drag(/^Hourly wind speed chart/, 200, 0);
  await phone.until('the last hour', () => selectedHour().startsWith('23:00'));
  // The button is smaller than its touch target.
  const unitMenu = await phone.find(/^Choose wind speed unit/);
  const { top, bottom } = unitMenu.props.hitSlop;
  assert.equal(top + frameOf(unitMenu).height + bottom, 48);

  for (const [condition, content] of [
    ['Air quality', /^Hourly US EPA/],
    ['Pollen', 'pollen-species-name'],
    ['Humidity', 'humidity-comfort-description'],
    ['UV index', /^Hourly UV index chart|^The sun has set/],
    ['Visibility', 'Hourly visibility chart'],
    ['Moon', 'Next 10 days'],
  ]) {
    await phone.press(/^Choose condition/);
    await phone.rest();
    await phone.press(condition);
    await phone.find(content);
    await phone.rest();
  }
  const closeArea = 'Close condition menu';
  await phone.press(/^Choose condition/);
  // A screen reader clicks only what Android has made clickable.
  const outside = await phone.find(closeArea);
  assert.ok(outside.props.focusable);
  phone.emitOn(outside, 'Click');
  await phone.until('the menu to close', () => !phone.texts().includes(closeArea));
  await phone.press(/^Choose condition/);
  await phone.find(closeArea);
  phone.back();
  await phone.until('the menu to close', () => !phone.texts().includes(closeArea));
  await phone.find('Next 10 days');
  phone.back();
  await phone.find(/\bmph\b/);
});
