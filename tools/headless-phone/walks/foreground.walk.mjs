import assert from 'node:assert/strict';
import { argumentsOf, FIRST_CARD, LONDON, onboarded, walk } from '../walk.mjs';

const GERMAN = { languageTag: 'de-DE', languageCode: 'de', regionCode: 'DE', measurementSystem: 'metric' };

walk(
  'a return to the foreground picks up what changed in the background',
  { storage: onboarded(LONDON), permissions: { notifications: 'granted' } },
  async (phone) => {
    await phone.find(FIRST_CARD);
    await phone.rest();

    phone.setAppState('background');
    phone.setLocale(GERMAN);
    phone.state.permissions.location = 'granted';
    await phone.rest();
    await phone.find(FIRST_CARD);
    phone.calls.length = 0;
    phone.setAppState('active');

    // The weekday comes from the service, the toolbar's label from the string table.
    await phone.find(/^Mo, /);
    await phone.find('Orte suchen');
    await phone.until('a fix', () => argumentsOf(phone, 'getCurrentPositionAsync').length > 0);
    await phone.rest();

    const sent = (method) => JSON.stringify(argumentsOf(phone, method));
    assert.match(sent('setDefaultEventParameters'), /"zLocale":"de-de"/);
    assert.match(sent('setNotificationChannelAsync'), /Tägliche Vorhersage/);
    assert.equal(argumentsOf(phone, 'fetchAndActivate').length, 1);
    assert.deepEqual(argumentsOf(phone, 'logHandledError'), []);
  },
);
