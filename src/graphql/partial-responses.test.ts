import { executeGraphQL } from '../../gateway/graphql-endpoint';
import * as documents from './documents';
import { getOperationName } from './operation-name';
import { withWeatherVariables } from './query-input';
import { createTestClient, type SentRequest } from './testing';

/** The parts of each response. A shared one can also fail without an error. */
const parts: Partial<Record<keyof typeof documents, { shared: string[]; own?: string[] }>> = {
  GetCurrentConditionsDocument: { shared: ['location', 'conditions'], own: ['conditions.temperature'] },
  GetLocationConditionDocument: { shared: ['conditions', 'location'], own: ['location.links'] },
  GetDailyForecastDocument: {
    shared: ['forecasts', 'forecasts.daily', 'forecasts.hourly'],
    own: ['forecasts.today', 'forecasts.today.hours', 'forecasts.daily.days', 'forecasts.daily.days.0'],
  },
  GetMinuteForecastDocument: { shared: ['forecasts'], own: ['forecasts.minute'] },
  GetAlertsDocument: { shared: [], own: ['alerts', 'alerts.active', 'alerts.active.0'] },
  GetUsEpaAirQualityDocument: { shared: [], own: ['airQuality', 'airQuality.conditions.reading'] },
  GetPollenDocument: { shared: ['pollen', 'pollen.forecasts.daily'], own: ['pollen.forecasts.daily.days'] },
  GetAssortedConditionsDocument: { shared: ['conditions'], own: ['conditions.wind'] },
  GetMoonDocument: { shared: ['forecasts'], own: ['forecasts.today'] },
  GetDailySummariesDocument: { shared: ['forecasts.daily'], own: ['forecasts.daily.days.0.wind'] },
  GetPollenAndAirQualitySummariesDocument: { shared: ['pollen'], own: ['airQuality'] },
  GetConditionDetailsDocument: {
    shared: ['location', 'forecasts', 'forecasts.hourly'],
    own: ['forecasts.hourly.days.0.hours'],
  },
  GetAirQualityDetailsDocument: { shared: ['location'], own: ['airQuality.forecasts.hourly'] },
};
const queries = Object.entries<any>(documents).flatMap(([name, query]) => (name in parts ? [query] : []));

type Path = string[];

/** What the errors of a response say about a part that is null. */
const ways: Record<string, (path: Path) => { path?: Path }[] | undefined> = {
  'an error at the part': (path) => [{ path }],
  'an error above it': (path) => [{ path: path.slice(0, -1) }],
  'an error below it': (path) => [{ path: [...path, 'field'] }],
  'an error without a path': () => [{}],
  'no error': () => undefined,
};

/** In each round every other document fails, each time in another of its parts. */
const rounds = Object.keys(ways)
  .flatMap((way) =>
    Array.from({ length: 14 }, (_, round) => {
      const failing = Object.entries(parts).flatMap(([name, { shared, own = [] }], index) => {
        const partsToFail = way === 'no error' ? ['', ...shared] : [...shared, ...own];
        const part = index % 2 === round % 2 ? partsToFail[Math.floor(round / 2)] : undefined;
        return part === undefined ? [] : [[name.replace('Document', ''), part] as const];
      });
      return { way, failing: new Map(failing) };
    }),
  )
  .filter(({ failing }) => failing.size > 0);
type Round = (typeof rounds)[number];

const pathOf = (part: string): Path => ['zarvoWeatherData', ...part.split('.').filter(Boolean)];

/** New Orleans, where an alert is active. */
const place = { woeid: 1389 };
const EVENING = Date.UTC(2026, 3, 15, 3);
const HOUR_MS = 3_600_000;

/** The gateway's responses, with short lists. */
const responses = new Map<string, string>();
/** What the latest response to each operation has brought. */
const received: Record<string, unknown> = {};

async function respond({ query, variables, operationName = '' }: SentRequest['body'], round?: Round) {
  const epochSeconds = Date.now() / 1000;
  const request = { query, variables: { ...variables, lang: 'en-US' }, operationName };
  const key = JSON.stringify([operationName, request.variables, epochSeconds]);
  const text =
    responses.get(key) ??
    JSON.stringify(
      await executeGraphQL(request, { epochSeconds, forcedWeather: 'rain', origin: '' }),
      (_, value) => (Array.isArray(value) ? value.slice(0, 2) : value),
    );
  responses.set(key, text);

  const response = JSON.parse(text);
  received[operationName] = response.data;
  const part = round?.failing.get(operationName);
  if (part === undefined) return Response.json(response);
  const path = pathOf(part);
  const parent = path.slice(0, -1).reduce((value, name) => value[name], response.data);
  parent[path.at(-1)!] = null;
  return Response.json({ ...response, errors: ways[round!.way]!(path) });
}

const { client, respondWith } = createTestClient();

type Load = { unit: 'METRIC' | 'IMPERIAL'; time: number };

/** The cache keeps languages apart, so that each round has one of its own. */
const requestsOf = (lang: string, { unit }: Load) =>
  queries.map((query) => ({
    query,
    variables: withWeatherVariables<any>(query, { ...place, lang }, unit),
    errorPolicy: 'all' as const,
  }));

/** What fails comes first: the others then write beside its nulls. */
async function load(lang: string, options: Load, round?: Round) {
  vi.setSystemTime(options.time);
  respondWith(({ body }) => respond(body, round));
  const isFailing = ({ query }: { query: any }) => round?.failing.has(getOperationName(query)) ?? false;
  const requests = requestsOf(lang, options);
  for (const request of [...requests.filter(isFailing), ...requests.filter((one) => !isFailing(one))])
    await client.query({ ...request, fetchPolicy: 'network-only' });
}

async function read(lang: string, options: Load) {
  const data: Record<string, unknown> = {};
  for (const request of requestsOf(lang, options))
    data[getOperationName(request.query)] = (
      await client.query({ ...request, fetchPolicy: 'cache-only' as any })
    ).data;
  return data;
}

const isOverSoon = (path: string) => /\.(today|minute)\./.test(path);

/**
 * The paths at which a value is missing, or belongs to another day. The first entry stands for a list. Of the parts that
 * are over soon, also those that are old.
 */
function findLosses(expected: any, actual: any, path = ''): string[] {
  if (expected === null || path.endsWith('__typename')) return [];
  if (typeof expected === 'object') {
    const names = Object.keys(expected).slice(0, Array.isArray(expected) ? 1 : undefined);
    return names.flatMap((name) => findLosses(expected[name], actual?.[name], `${path}.${name}`));
  }
  if (actual == null) return [path];
  const isDated = /days\.0\.(forecast|dayStart)Time$/.test(path) || isOverSoon(path);
  return isDated && actual !== expected ? [`${path} is old`] : [];
}

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }));
afterEach(() => void vi.useRealTimers());

const evening: Load = { unit: 'METRIC', time: EVENING };
const soonAfter: Load = { ...evening, time: EVENING + HOUR_MS / 3 };
const afterMidnight: Load = { ...evening, time: EVENING + 3 * HOUR_MS };
const inOtherUnits: Load = { ...evening, unit: 'IMPERIAL' };

it.each<[string, Load[], (loss: string) => boolean]>([
  ['at the first load, everything else shows', [evening], () => false],
  ['in other units, everything else shows', [evening, inOtherUnits], () => false],
  ['in a refresh, it stays', [evening, soonAfter], (loss) => isOverSoon(loss) && loss.endsWith('is old')],
  [
    'past midnight, it stays unless it has ended',
    [evening, afterMidnight],
    (loss) => isOverSoon(loss) && !loss.endsWith('is old'),
  ],
])('when a part fails %s', async (name, loads, mayBeLost) => {
  const last = loads.at(-1)!;
  const isRefresh = loads.length > 1 && last.unit === evening.unit;
  for (const each of loads) await load(name, each);
  const complete = await read(name, last);

  const problems: string[] = [];
  for (const [index, round] of rounds.entries()) {
    const lang = `${name} ${index}`;
    for (const each of loads.slice(0, -1)) await load(lang, each);
    await load(lang, last, round);
    const losses = findLosses(isRefresh ? complete : received, await read(lang, last));
    for (const loss of losses.filter((one) => !mayBeLost(one)))
      problems.push(`${loss} (${round.way}, ${[...round.failing].join(' ')})`);
  }
  expect(problems).toEqual([]);
});
