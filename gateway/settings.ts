import { forcedWeathers, type ForcedWeather } from './model/weather.ts';

/** A simulated failure of a response. */
type Fault = {
  latencyMs?: number;
  /** Respond with this HTTP status */
  status?: number;
  /** A truncated body, or an HTML error page with status 200 */
  body?: 'cut' | 'html';
  /** A GraphQL error with this code, with status 200 */
  errorCode?: string;
  /** Never respond */
  silent?: boolean;
};

/** The settings of one client's session. */
export type Settings = Fault & {
  /** A date string stops the clock at that time; a number offsets the real one by seconds. */
  clock?: string | number;
  weather?: ForcedWeather;
  /** One flat colour in place of each photo: rendering a new one takes seconds of CPU time. */
  plainPhotos?: boolean;
  /** A fault for one operation alone */
  failOperation?: Fault & { name: string };
  /** Overrides of the remote configuration */
  remoteConfig?: Record<string, string | number | boolean>;
};

const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
const isNumberIn = (low: number, high: number) => (value: unknown) =>
  typeof value === 'number' && value >= low && value <= high;

type Check = readonly [expected: string, isValid: (value: unknown) => boolean];

const booleanCheck: Check = ['true or false', (value) => typeof value === 'boolean'];

const faultChecks: Record<keyof Fault, Check> = {
  latencyMs: ['a number of milliseconds up to 600000', isNumberIn(0, 600_000)],
  status: ['an HTTP status from 200 to 599', isNumberIn(200, 599)],
  body: ['"cut" or "html"', (value) => value === 'cut' || value === 'html'],
  errorCode: ['a text', (value) => typeof value === 'string'],
  silent: booleanCheck,
};

const settingChecks: Record<keyof Settings, Check> = {
  ...faultChecks,
  clock: [
    'a moment like "2026-03-24T12:00:00Z" or a number of seconds',
    (value) => (typeof value === 'string' ? Date.parse(value) > 0 : isNumberIn(-1e9, 1e9)(value)),
  ],
  weather: [
    `one of ${Object.keys(forcedWeathers).join(', ')}`,
    (value) => typeof value === 'string' && Object.hasOwn(forcedWeathers, value),
  ],
  plainPhotos: booleanCheck,
  failOperation: [
    'an object with the name of an operation and faults',
    (value) =>
      isObject(value) &&
      typeof value.name === 'string' &&
      Object.entries(value).every(
        ([key, part]) =>
          key === 'name' || (Object.hasOwn(faultChecks, key) && faultChecks[key as keyof Fault][1](part)),
      ),
  ],
  remoteConfig: ['an object of values', isObject],
};

/** Applies a change. Null unsets one setting, `reset` all of them. */
export function changeSettings(settings: Settings, change: unknown): Settings {
  if (!isObject(change)) throw new Error('Send a JSON object of settings.');
  const { reset, ...rest } = change;
  const changed: Record<string, unknown> = reset === true ? {} : { ...settings };
  for (const [name, value] of Object.entries(rest)) {
    if (!Object.hasOwn(settingChecks, name)) {
      throw new Error(
        `There is no setting "${name}". Known: reset, ${Object.keys(settingChecks).join(', ')}.`,
      );
    }
    const [expected, isValid] = settingChecks[name as keyof Settings];
    if (value === null) delete changed[name];
    else if (isValid(value)) changed[name] = value;
    else throw new Error(`"${name}" must be ${expected}.`);
  }
  return changed;
}

/** Epoch seconds on a client's clock. */
export function clockOf({ clock }: Settings): number {
  const seconds = typeof clock === 'string' ? Date.parse(clock) / 1000 : Date.now() / 1000 + (clock ?? 0);
  return Math.floor(seconds);
}

/** An operation's own fault, else the general one. */
export function faultOf(settings: Settings, operationName: string): Fault {
  const { failOperation } = settings;
  if (failOperation?.name !== operationName) return settings;
  const { name: _, ...fault } = failOperation;
  return Object.keys(fault).length > 0 ? fault : { status: 500 };
}
