import assert from 'node:assert/strict';
import { test } from 'node:test';
import { everyView, NEW_ORLEANS, onboarded, withPhone } from '../walk.mjs';

/** Launches in one system colour scheme, ends in another, and lists the colours of every view. */
function coloursAfter(colorScheme, finalScheme) {
  const storage = { ...onboarded(NEW_ORLEANS), '@zarvo-weather/display-preference:v1': 'system' };
  return withPhone({ colorScheme, storage }, async (phone) => {
    await phone.find(/^Illumination/);
    await phone.rest(30);
    phone.setColorScheme(finalScheme);
    await phone.rest();
    return everyView(phone.root).map(
      ({ name, props }) => `${name} ${props.color} ${props.backgroundColor} ${props.borderColor}`,
    );
  });
}

void test('a theme change leaves no view in its old colours', async () => {
  const light = await coloursAfter('light', 'light');
  const changed = await coloursAfter('dark', 'light');
  assert.deepEqual(
    changed.filter((colours, index) => colours !== light[index]),
    [],
  );
});
