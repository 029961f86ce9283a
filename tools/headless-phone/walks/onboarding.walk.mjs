import { FIRST_CARD, walk } from '../walk.mjs';

walk('a user who denies the location permission searches for a city', {}, async (phone) => {
  await phone.press('Use my location');
  await phone.until('the denial', () => phone.state.permissions.location === 'denied');
  await phone.press('Search for a city');
  await phone.type('Oslo');
  await phone.press(/^View weather for Oslo/);
  await phone.press('Not now');
  await phone.find('Manage weather notifications and settings here.');
  await phone.find(FIRST_CARD);
});

walk('a user who grants every permission gets the local weather', { grants: true }, async (phone) => {
  await phone.press('Use my location');
  await phone.press('Allow notifications');
  const name = await phone.find('Tokyo');
  await phone.until('focus on the name', () => phone.root.accessibilityFocus === name);
  await phone.find(FIRST_CARD);
});
