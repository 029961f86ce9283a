import assert from 'node:assert/strict';
import { control, FIRST_CARD, LONDON, onboarded, walk } from '../walk.mjs';

walk(
  'an outage ends with a retry, and an upgrade hides the forecast',
  { storage: onboarded(LONDON) },
  async (phone) => {
    const pull = async () => {
      await phone.rest();
      await phone.drag([200, 200], 0, 200);
    };
    await phone.find(FIRST_CARD);
    await control({ status: 503 });
    await pull();
    await phone.find('Trouble loading some data');
    await control({ status: null });
    await phone.press(/try again/i);
    await phone.find(FIRST_CARD);

    await control({ errorCode: 'UPGRADE_REQUIRED' });
    await pull();
    await phone.find('Update now');
    await phone.rest();
    assert.ok(!phone.texts().includes('London'), 'the forecast is still there');
  },
);
