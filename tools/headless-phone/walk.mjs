// What every walk file imports: a phone connected to a gateway of the file's own, and common fixtures.

import assert from 'node:assert/strict';
import { after, test } from 'node:test';
import { defaults } from '../../e2e/weather-service.ts';
import { startGateway } from '../../gateway/server.ts';
import { visibleViews, withAncestors } from './device/input.mjs';
import { startPhone } from './device/phone.mjs';
import { everyView, frameOf, textOf } from './device/views.mjs';

export { everyView, frameOf, textOf };

// The phone and the gateway read this clock. Every walk file begins at the same time, and so with the same weather.
const shiftMs = Date.parse(defaults.clock) - Date.now();
const { now } = Date;
Date.now = () => now() + shiftMs;

const gateway = await startGateway({ port: 0 });
after(gateway.close);
/** Changes the gateway's settings for the rest of the file. */
export const control = (settings) =>
  fetch(`${gateway.url}/control`, { method: 'POST', body: JSON.stringify(settings) });

/** The title of the first card: the weather has rendered once it shows. */
export const FIRST_CARD = /^To(day|night)$/;
export const PLACES_KEY = '@zarvo-weather/saved-locations:v1';

export const place = (woeid, name) => ({
  woeid,
  name,
  contextLabel: '',
  centroidLatitude: 48,
  centroidLongitude: 0,
});
export const LONDON = place(1019, 'London');
/** Has three weather alerts. */
export const NEW_ORLEANS = place(1389, 'New Orleans');

/** The storage of a user who has finished onboarding and saved these places. */
export const onboarded = (...savedLocations) => ({
  '@zarvo-weather/onboarding:v1': JSON.stringify({ version: 1, completed: true }),
  [PLACES_KEY]: JSON.stringify({ version: 2, savedLocations }),
});

/** The arguments of each call to this native method, in order. */
export const argumentsOf = (phone, method) =>
  phone.calls.filter((call) => call.method === method).map(({ args }) => args);

/** Settings of a phone held sideways: the display cutout at the left, the navigation bar at the right. */
export const LANDSCAPE = {
  screen: { width: 844, height: 390 },
  insets: { top: 24, bottom: 0, left: 40, right: 48 },
};

/** Fails if a text or a control on the screen reaches under the left or the right inset. */
export async function assertClearOfSideInsets(phone) {
  await phone.rest();
  const { screen, insets } = phone.state;
  const isContent = ({ name, props }) => name === 'RCTText' || (props.accessible && props.accessibilityLabel);
  const offenders = visibleViews(phone.root)
    .filter(isContent)
    .filter((view) => {
      // What scrolls sideways is clipped by its scroll view; a rotated view's frame is not modelled.
      const scroller = withAncestors(view).find(({ name }) => name === 'AndroidHorizontalScrollView');
      if (view.props.transform?.some((step) => step.rotate)) return false;
      const { x, width } = frameOf(scroller ?? view);
      return x < insets.left - 1 || x + width > screen.width - insets.right + 1;
    });
  assert.deepEqual(
    offenders.map((view) => view.props.accessibilityLabel ?? textOf(view)),
    [],
  );
}

/** Drags the weather sheet up by its top: where its cards are depends on the weather. */
export async function raiseSheet(phone) {
  const sheet = await phone.find('weather-sheet');
  await phone.find(FIRST_CARD);
  await phone.rest();
  const restingTop = frameOf(sheet).y;
  await phone.drag([phone.state.screen.width / 2, restingTop + 20], 0, -restingTop);
  await phone.until('the sheet to rise', () => frameOf(sheet).y < 150);
  return sheet;
}

/** Raises the weather sheet and opens the full-screen radar from its card. */
export async function openRadar(phone) {
  const sheet = await raiseSheet(phone);
  // To the very top: `bringIntoView` would leave it under the toolbar in landscape.
  const label = 'Radar map showing current precipitation';
  const card = await phone.find(label);
  await phone.scroll(label, { y: frameOf(card).y - frameOf(sheet).y });
  await phone.press(label);
  await phone.find('Close radar');
}

/**
 * The ways to launch the application once more before a walk; `PHONE_LIFE` names one. Each takes the launched phone and
 * the walk's settings, whose link arrives only now, and returns the phone or a new one.
 */
const relaunches = {
  /** Android has started the process for a push message or a geofence exit. */
  headless(phone, { link }) {
    phone.state.link = link;
    phone.openActivity();
    return phone;
  },
  /** The user has left by the back button, and returns before Android has ended the activity. */
  reopened(phone, { link }) {
    phone.setAppState('background');
    phone.state.link = link;
    phone.openActivity();
    setTimeout(() => phone.endLastRoot(), 1000);
    return phone;
  },
  /** The user has changed the font size. */
  recreated(phone, { link }) {
    phone.recreateActivity(() => link && phone.openLink(link));
    return phone;
  },
  /** Android has ended the process in the background. */
  restored({ state: { storage, permissions }, switchOff }, settings) {
    switchOff();
    return startPhone(gateway.url, { ...settings, storage, permissions });
  },
};
const { PHONE_LIFE } = process.env;
assert.ok(
  !PHONE_LIFE || relaunches[PHONE_LIFE],
  `PHONE_LIFE is one of ${Object.keys(relaunches).join(', ')}`,
);
const relaunch = relaunches[PHONE_LIFE];

async function relaunchPhone(settings) {
  const hasScreen = relaunch !== relaunches.headless;
  const phone = startPhone(gateway.url, { ...settings, link: undefined, hasScreen });
  if (hasScreen) await phone.find(/./);
  await phone.rest();
  phone.calls.length = 0;
  return relaunch(phone, settings);
}

/** Launches the application, runs `steps`, and fails on any error that the application raised meanwhile. */
export async function withPhone(settings, steps) {
  const isRelaunched = relaunch && settings.hasScreen !== false;
  const phone = isRelaunched ? await relaunchPhone(settings) : startPhone(gateway.url, settings);
  try {
    const result = await steps(phone);
    assert.deepEqual(phone.problems, []);
    return result;
  } finally {
    phone.switchOff();
  }
}

/**
 * Declares a test that launches the application once. `needsNewProcess` is for one that expects what happens only at the
 * first start in a process, or only while no other React root is alive: it is skipped after a relaunch.
 */
export const walk = (title, { needsNewProcess = false, ...settings }, steps) =>
  void test(title, { skip: needsNewProcess && relaunch !== undefined }, () => withPhone(settings, steps));
