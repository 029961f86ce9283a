/**
 * Seeded random walks through the real providers, reconciler and package. Whatever has happened and failed on the
 * way, one undisturbed return to the foreground must leave exactly the chosen topics, each with one receipt.
 */
import { act } from '@testing-library/react';
import { readPersistedUnitSystem } from '@/core/units/units-record';
import { i18n } from '@/i18n/i18n';
import '@/i18n/set-up';
import { getAppState } from '@packages/platform/app-state';
import { getPhoneSetup } from '@packages/platform/browser-phone';
import { resumeTopicOperations } from '@packages/platform/browser-topics';
import { subscribedTopics, switchApplication, nativeCalls } from '@packages/platform/testing';
import { defineCurrentLocationGeofenceTask } from '../geofence/exit-task';
import { loadStoredReceipts, loadStoredSevereReceipts } from '../subscriptions/stored-receipts';
import { expectedTopics, initialChoices } from './choices';
import { stubDevice } from './fake-device';
import { advance, launchApp, settle } from './running-app';
import { backgroundSteps, createPick, serviceSteps, userSteps } from './steps';

const WALKS = 200;
const STEPS_PER_WALK = 30;
/** Each walk opens with user actions, so that there are topics to lose. */
const OPENING_STEPS = 8;
const PAUSES_MS = [0, 0, 100, 5000, 15_000, 120_000];

/** Stands in for module state, which every launch resets. */
const running = vi.hoisted(() => ({
  launch: 0,
  isSignedIn: false,
  getZone: (): string => 'UTC',
  /** Creates one for each launch. */
  renew<Created>(create: () => Created): () => Created {
    const created: Created[] = [];
    return () => (created[this.launch] ??= create());
  },
}));

vi.mock('@/core/units/units-record', { spy: true });
vi.mock('@packages/platform/serial-queue', async (importOriginal) => {
  const original = await importOriginal<typeof import('@packages/platform/serial-queue')>();
  function createSerialQueue() {
    const getQueue = running.renew(original.createSerialQueue);
    return (task: (signal: AbortSignal) => Promise<unknown>) => getQueue()(task);
  }
  return { createSerialQueue };
});
vi.mock('@packages/platform/join-pending', async (importOriginal) => {
  const original = await importOriginal<typeof import('@packages/platform/join-pending')>();
  function joinPending(...settings: Parameters<typeof original.joinPending>) {
    const getJoined = running.renew(() => original.joinPending(...settings));
    return (...args: unknown[]) => getJoined()(...args);
  }
  return { joinPending };
});
vi.mock('@/graphql/client', async () => {
  const { createContentGatewayClient } = await import('@/graphql/create-client');
  const getClient = running.renew(() => createContentGatewayClient('/graphql'));
  return {
    get contentGatewayClient() {
      return getClient();
    },
  };
});
vi.mock('@packages/platform/sign-in', async (importOriginal) => {
  const { signInAnonymously } = await importOriginal<typeof import('@packages/platform/sign-in')>();
  return {
    isSignedIn: () => running.isSignedIn,
    signInAnonymously: () => signInAnonymously().then(() => (running.isSignedIn = true)),
  };
});
vi.mock('@packages/platform/localization', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  getTimeZone: () => running.getZone(),
}));

async function walk(seed: number, trail: string[]) {
  const pick = createPick(seed);
  const choices = initialChoices();
  stubDevice(choices);
  running.getZone = () => choices.zone;

  const leave = () => act(() => switchApplication('hidden'));
  const comeBack = () =>
    act(() => {
      switchApplication('visible');
      // As the shell does, in a listener that runs after the reconciler's.
      if (i18n.language !== choices.language) void i18n.changeLanguage(choices.language);
    });
  function startProcess() {
    Object.assign(running, { launch: running.launch + 1, isSignedIn: false });
    resumeTopicOperations();
  }
  function openApp() {
    comeBack();
    return launchApp();
  }
  startProcess();
  let app = await openApp();

  function take(
    steps: typeof userSteps | typeof backgroundSteps | typeof serviceSteps,
    name = pick(Object.keys(steps)),
  ) {
    const picked: unknown[] = [];
    const pickAndNote: typeof pick = (options) => {
      const option = pick(options);
      picked.push(option);
      return option;
    };
    act(() => void Reflect.get(steps, name)(choices, pickAndNote, app.result.current));
    trail.push(`${name} ${JSON.stringify(picked)}`);
  }
  const kinds = {
    user(name?: keyof typeof userSteps) {
      if (getAppState() !== 'active') comeBack();
      // With an unreadable record the screens do not show what the user has chosen; the providers' tests cover that.
      const { notifications, places, units } = app.result.current;
      if (notifications.isHydrated && places.isListComplete && units.isChoiceKnown) take(userSteps, name);
    },
    location: () => kinds.user('toggleLocation'),
    type: () => kinds.user('switchType'),
    away() {
      leave();
      take(backgroundSteps);
    },
    service: () => take(serviceSteps),
    fault: () => take(serviceSteps, 'beginFault'),
    async restart() {
      // Android can end the process at any moment. Whatever awaits a service or a time limit never goes on.
      vi.clearAllTimers();
      app.unmount();
      trail.push('restart');
      startProcess();
      kinds.away();
      app = await openApp();
    },
  };
  const opening = ['user', 'location', 'type'] as const;
  const anyKind = [
    ...opening,
    'user',
    'user',
    'away',
    'away',
    'away',
    'service',
    'fault',
    'fault',
    'restart',
    'restart',
  ] as const;

  await advance(0);
  for (let step = 0; step < STEPS_PER_WALK; step++) {
    await kinds[pick(step < OPENING_STEPS ? opening : anyKind)]();
    const pauseMs = pick(PAUSES_MS);
    trail.push(`  wait ${pauseMs} ms`);
    await advance(pauseMs);
  }

  getPhoneSetup().faults = {};
  await settle();
  leave();
  // While the permission is undetermined, the reconciler leaves the topics alone.
  if (choices.permission === 'prompt') choices.permission = pick(['granted', 'denied'] as const);
  comeBack();
  await settle();
  app.unmount();

  const entries = [...(await loadStoredReceipts()), ...(await loadStoredSevereReceipts())];
  const receipts = entries.map(({ receipt }) => receipt.topicName).sort();
  return { topics: subscribedTopics(), receipts, expected: expectedTopics(choices) };
}

beforeEach(() => {
  vi.useFakeTimers();
  for (const level of ['error', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {});
});

it('follows every choice and a new token at once; a new language only renames the channels', async () => {
  const pick = createPick(1);
  const choices = initialChoices();
  stubDevice(choices);
  const app = await launchApp();
  await settle();

  for (let step = 0; step < 200; step++) {
    const [name, take] = pick(Object.entries({ ...userSteps, refreshToken: serviceSteps.refreshToken }));
    act(() => take(choices, pick, app.result.current));
    await settle();
    expect(subscribedTopics(), `step ${step}: ${name}`).toEqual(expectedTopics(choices));
  }

  globalThis.phone!.log.length = 0;
  await act(() => i18n.changeLanguage('en-GB'));
  await settle();
  expect(globalThis.phone!.log).toHaveLength(2);
  expect(nativeCalls('createChannel')).toMatchObject([
    ['daily-forecasts', 'Daily forecast', 'Sent once a day, at a time you set.', 4],
    ['severe-alerts', i18n.t('notifications.severe.title'), expect.any(String), 4],
  ]);
});

it('keeps the topics while the chosen units cannot be read', async () => {
  stubDevice(initialChoices());
  const { result, unmount } = await launchApp();
  act(() => {
    result.current.units.setUnitSystem('METRIC');
    result.current.notifications.setTypeEnabled('daily', true);
    result.current.notifications.toggleLocation('daily', 'current');
  });
  await settle();
  unmount();

  vi.mocked(readPersistedUnitSystem).mockRejectedValueOnce(new Error('disk error'));
  await launchApp();
  await settle();
  expect(subscribedTopics()).toEqual([expect.stringContaining('-metric-')]);
});

it('ends with the chosen topics and no others after any walk', async () => {
  defineCurrentLocationGeofenceTask();
  let walksWithTopics = 0;

  for (let seed = 1; seed <= WALKS; seed++) {
    const trail: string[] = [];
    const { expected, ...actual } = await walk(seed, trail);
    expect(actual, [`seed ${seed}`, ...trail, ''].join('\n')).toEqual({
      topics: expected,
      receipts: expected,
    });
    if (expected.length > 0) walksWithTopics++;
  }
  expect(walksWithTopics).toBeGreaterThan(WALKS / 3);
});
