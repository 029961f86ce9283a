import assert from 'node:assert/strict';
import { test } from 'node:test';
import { everyView, NEW_ORLEANS, onboarded, withPhone } from '../walk.mjs';

/** Opens a screen in one system colour scheme, ends in another, and lists the colours of every view. */
function coloursAfter(open, colorScheme, finalScheme) {
  const storage = { ...onboarded(NEW_ORLEANS), '@zarvo-weather/display-preference:v1': 'system' };
  return withPhone({ colorScheme, storage }, async (phone) => {
    await phone.find(/^Illumination/);
    await open(phone);
    await phone.rest(30);
    phone.setColorScheme(finalScheme);
    await phone.rest();
    return everyView(phone.root).map(
      ({ name, props }) => `${name} ${props.color} ${props.backgroundColor} ${props.borderColor}`,
    );
  });
}

const screens = {
  'the forecast': () => {},
  'the share preview over it': async (phone) => {
    await phone.press('Share');
    await phone.find('Colour');
  },
  'the preferences over it': async (phone) => {
    await phone.press('Settings');
    await phone.find('Units');
  },
};

for (const [name, open] of Object.entries(screens))
  void test(`a theme change leaves no view of ${name} in its old colours`, async () => {
    const light = await coloursAfter(open, 'light', 'light');
    const changed = await coloursAfter(open, 'dark', 'light');
    assert.deepEqual(
      changed.filter((colours, index) => colours !== light[index]),
      [],
    );
  });
