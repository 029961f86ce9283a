import assert from 'node:assert/strict';
import { setTimeout as sleep } from 'node:timers/promises';
import { FIRST_CARD, LONDON, onboarded, walk } from '../walk.mjs';

const SHARE = 'share-forecast-button';
const settings = {
  storage: onboarded(LONDON),
  results: { ShareModule: { share: () => ({ action: 'sharedAction' }) } },
};

const dialogs = (phone) =>
  phone.calls.filter(({ module }) => module === 'ShareModule').map(({ args }) => args[0]);
const hasLogged = (phone, text) => phone.calls.some(({ args }) => JSON.stringify(args ?? []).includes(text));

const untilCard = async (phone, title) => {
  const carousel = await phone.find('Forecast card');
  await phone.until(title, () => carousel.props.accessibilityValue?.text?.startsWith(title));
};

async function openPreview(phone) {
  await phone.find(FIRST_CARD);
  await phone.press('Share');
  await untilCard(phone, 'Today');
  await phone.rest();
}

walk(
  'without the native module the link reaches the system dialog, and the preview stays',
  settings,
  async (phone) => {
    await openPreview(phone);
    await phone.press('share-card-tab-1');
    await untilCard(phone, 'Five');
    assert.equal((await phone.find('share-card-carousel')).offset.x, 261);
    await phone.press('Colour');

    await phone.press(SHARE);
    phone.setAppState('background');
    const { title, message } = await phone.until('the dialog', () => dialogs(phone)[0]);
    assert.equal(title, 'Weather in London');
    assert.match(message, /^https:.*\?share_photo=2\.5day\.uk\.\d{10}\.none&share_id=[\w-]{22}&source=share/);

    await sleep(1200);
    assert.equal(hasLogged(phone, 'unknown; unknown'), false);
    phone.setAppState('active');
    await phone.until('the outcome', () => hasLogged(phone, 'unknown; unknown'));

    await phone.scroll('share-card-carousel', { x: 0 });
    await untilCard(phone, 'Today');
    await phone.press(SHARE);
    await phone.until('a second dialog', () => dialogs(phone)[1]?.message.includes('=2.today.'));
  },
);

walk(
  'a screenshot opens the preview, and a share finished in the native module closes it',
  {
    ...settings,
    ownModules: {
      ShareSheet: { shareLink: async () => ({ outcome: 'target_selected', destination: 'com.whatsapp' }) },
    },
  },
  async (phone) => {
    await phone.find(FIRST_CARD);
    await phone.rest();
    phone.takeScreenshot();
    await untilCard(phone, 'Today');
    await phone.press(SHARE);
    await phone.until('the preview to close', () => !phone.texts().includes('Colour'));
    assert.ok(hasLogged(phone, 'whatsapp; target_selected'));
    assert.deepEqual(dialogs(phone), []);
  },
);
