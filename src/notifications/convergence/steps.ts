import { writePhoneState } from '@packages/platform/browser-memory';
import { getPhoneSetup, type PhoneSetup } from '@packages/platform/browser-phone';
import { type LocationKey, SEVERITY_TIERS } from '../notification-preferences-record';
import { type Choices, PLACES, TOPIC_ZONES, effectiveUnit, UNITS_OF_LANGUAGE } from './choices';
import type { Contexts } from './running-app';

export type Pick = <Option>(options: readonly Option[]) => Option;

/** A linear congruential generator. Its high bits are random enough for choosing steps. */
export function createPick(seed: number): Pick {
  let state = Math.imul(seed, 2654435761);
  return (options) => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return options[Math.floor((state / 2 ** 32) * options.length)]!;
  };
}

/** Updates the expected model, and applies the same change to the application or the device. */
type Step = (choices: Choices, pick: Pick, contexts: Contexts) => void;

const TYPES = ['daily', 'severe'] as const;
const MOSTLY = [true, true, true, false];
const keysOf = <Table extends object>(table: Table) => Object.keys(table) as (keyof Table)[];

export const userSteps = {
  switchType(choices, pick, { notifications }) {
    const type = pick(TYPES);
    choices[type].enabled = pick(MOSTLY);
    notifications.setTypeEnabled(type, choices[type].enabled);
  },
  toggleLocation(choices, pick, { notifications }) {
    const type = pick(TYPES);
    const key = pick<LocationKey>(['current', ...choices.saved]);
    const others = choices[type].locations.filter((other) => other !== key);
    choices[type].locations = others.length < choices[type].locations.length ? others : [...others, key];
    notifications.toggleLocation(type, key);
  },
  setTime({ daily }, pick, { notifications }) {
    daily.time = pick(['00:00', '07:15', '23:45']);
    notifications.setDailyTime(daily.time);
  },
  setSeverities({ severe }, pick, { notifications }) {
    severe.severities = SEVERITY_TIERS.filter(() => pick([true, false]));
    notifications.setSeverities([...severe.severities]);
  },
  setUnit(choices, pick, { units }) {
    const unit = pick(['IMPERIAL', 'METRIC', 'UK_HYBRID'] as const);
    // Selecting the units that already apply stores nothing, so they keep following the device.
    if (unit !== effectiveUnit(choices)) choices.unit = unit;
    units.setUnitSystem(unit);
  },
  saveOrRemovePlace(choices, pick, { places }) {
    const { woeid } = pick(PLACES);
    if (!choices.saved.includes(woeid)) {
      choices.saved.push(woeid);
      return places.saveLocation({ woeid, name: `Place ${woeid}`, contextLabel: '' });
    }
    choices.saved = choices.saved.filter((other) => other !== woeid);
    for (const type of TYPES)
      choices[type].locations = choices[type].locations.filter((key) => key !== woeid);
    places.removeLocation(woeid);
  },
} satisfies Record<string, Step>;

/** What happens while the application is in the background. */
export const backgroundSteps = {
  setLanguage: (choices, pick) => void (choices.language = pick(keysOf(UNITS_OF_LANGUAGE))),
  setZone: (choices, pick) => void (choices.zone = pick(keysOf(TOPIC_ZONES))),
  move: (choices, pick) => void (choices.position = pick(PLACES)),
  setPermission: (choices, pick) =>
    void (choices.permission = pick(['granted', 'granted', 'granted', 'denied', 'prompt'] as const)),
  setFlag: ({ flags }, pick) => void (flags[pick(keysOf(flags))] = pick(MOSTLY)),
  leaveFence(choices, pick) {
    choices.position = pick(PLACES);
    globalThis.phone!.leaveGeofence();
  },
} satisfies Record<string, Step>;

type Fault = NonNullable<PhoneSetup['faults']>[string];

const fails = { error: 'unavailable' };
const anyFault = [fails, { delayMs: 4000 }, { delayMs: 45_000 }, { hangs: true }];
/** Late rather than never, and each operation delays those behind it. */
const topicFaults = [fails, { delayMs: 4000 }, { delayMs: 45_000 }];

const FAULTS: Record<string, Fault[]> = {
  'push.subscribeToTopic': topicFaults,
  'push.unsubscribeFromTopic': topicFaults,
  'push.getAuthorization': anyFault,
  'documents.readDocument': anyFault,
  'documents.mergeDocument': anyFault,
  'documents.updateDocument': anyFault,
  'sign-in.signInAnonymously': anyFault,
  'weather.query': anyFault,
  'permissions.notifications': anyFault,
  'geolocation.read': anyFault,
  'location-tasks.start': anyFault,
  'location-tasks.stop': anyFault,
  // The native client ends a fetch after a minute by itself.
  'remote-config.fetchAndActivate': [fails, { delayMs: 4000 }, { ...fails, delayMs: 60_000 }],
  'store.read': [fails],
};

export const serviceSteps = {
  beginFault(_, pick) {
    const call = pick(keysOf(FAULTS));
    getPhoneSetup().faults = { ...getPhoneSetup().faults, [call]: pick(FAULTS[call]!) };
  },
  endFaults: () => void (getPhoneSetup().faults = {}),
  refreshToken: () => {
    writePhoneState('push-topics', []);
    globalThis.phone!.refreshPushToken('new');
  },
} satisfies Record<string, Step>;
