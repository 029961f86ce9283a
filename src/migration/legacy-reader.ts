import type { LegacyData } from '@platform/legacy-data';
import type {
  LegacyNotifications,
  LegacyPlaces,
  LegacySnapshot,
  LegacyWidgetPlacement,
} from './legacy-snapshot';

type Prefs = LegacyData['prefs'];
type Row = LegacyData['locations'][number];

const temperatureUnits = new Map<unknown, 'celsius' | 'fahrenheit'>([
  [0, 'celsius'],
  [1, 'fahrenheit'],
]);
const speedUnits = new Map<unknown, 'miles' | 'kilometers'>([
  ['MILES', 'miles'],
  ['KILOMETERS', 'kilometers'],
]);

/** One of them is enough to tell that the user had notification settings. */
const notificationKeys = [
  'key_daily_notification_enable',
  'key_daily_notification_hour_morning',
  'key_daily_notification_minute_morning',
  'key_daily_notification_hour_night',
  'key_daily_notification_minute_night',
  'pref_severe_notifications_enabled',
  'key_severe_weather_feature_enabled',
  'key_daily_notification_locations_morning',
  'key_daily_notification_locations_afternoon',
];

const split = (value: unknown, separator: string | RegExp) =>
  typeof value === 'string' ? value.split(separator) : [];

/** Identifiers were stored as numbers or as text. */
const toNumber = (value: unknown) => (typeof value === 'string' ? Number(value) : value);
const isWoeid = (value: unknown): value is number => Number.isInteger(value) && (value as number) > 0;

const textOrNothing = (value: unknown) => (typeof value === 'string' && value !== '' ? value : undefined);
const numberOr = (fallback: number, value: unknown) => (typeof value === 'number' ? value : fallback);
const degreesOrNothing = (value: unknown) =>
  Number.isFinite(value) && value !== -1 ? (value as number) : undefined;

/** The saved places. The previous application kept a row for the device location among them. */
export function readPlaces(rows: Row[]): LegacyPlaces {
  const places: LegacyPlaces = new Map();
  for (const row of rows as (Row | null)[]) {
    const woeid = toNumber(row?.woeid);
    if (!row || row.isCurrentLocation === 1 || !isWoeid(woeid)) continue;
    const name = textOrNothing(row.city);
    places.set(woeid, {
      woeid,
      name,
      displayName: name,
      contextLabel: [row.state, row.country].filter(textOrNothing).join(', ') || undefined,
      centroidLatitude: degreesOrNothing(row.latitude),
      centroidLongitude: degreesOrNothing(row.longitude),
    });
  }
  return places;
}

/** The rows say which places were saved, the positions in which order. Without rows the positions say both. */
function orderPlaces(rowWoeids: number[], positions: number[]) {
  const members = new Set(rowWoeids.length > 0 ? rowWoeids : positions);
  return [...new Set([...positions, ...rowWoeids])].filter((woeid) => members.has(woeid));
}

function readNotifications(prefs: Prefs): LegacyNotifications | undefined {
  if (!notificationKeys.some((key) => key in prefs)) return undefined;
  const time = [
    numberOr(8, prefs.key_daily_notification_hour_morning),
    numberOr(0, prefs.key_daily_notification_minute_morning),
  ];
  const listed = [
    ...split(prefs.key_daily_notification_locations_morning, /\s+/),
    ...split(prefs.key_daily_notification_locations_afternoon, /\s+/),
  ].filter((token) => /^-?\d+$/.test(token));
  const locationId = toNumber(prefs.key_notification_location);
  return {
    dailyEnabled: Boolean(prefs.key_daily_notification_enable),
    dailyTime: time.map((part) => String(part).padStart(2, '0')).join(':'),
    dailyLocationIds: listed.length > 0 ? listed.map(Number) : undefined,
    severeEnabled: Boolean(
      prefs.pref_severe_notifications_enabled ?? prefs.key_severe_weather_feature_enabled,
    ),
    locationId: isWoeid(locationId) ? locationId : undefined,
  };
}

function readWidgetPlacements({ prefs, widgetPrefs }: LegacyData) {
  return split(prefs.key_widget_locations, ',').flatMap((entry): LegacyWidgetPlacement[] => {
    const [, appWidgetId, woeid] = /^\s*(\d+)\s*:\s*(-?\d+)\s*$/.exec(entry) ?? [];
    if (!appWidgetId) return [];
    const showPhotoBackground = widgetPrefs?.[`${appWidgetId}_bg_photo`] !== false;
    return [{ appWidgetId: Number(appWidgetId), woeid: Number(woeid), showPhotoBackground }];
  });
}

/** A value of an unexpected form counts as missing, whatever else there is stays. */
export function toLegacySnapshot(data: LegacyData): LegacySnapshot {
  const { prefs, locations } = data;
  const positions = split(prefs.woeid_positions, ',').map(Number).filter(isWoeid);
  return {
    units: {
      temperature: temperatureUnits.get(prefs.TEMP_UNIT),
      speed: speedUnits.get(prefs.SPEED_DISTANCE_UNIT),
    },
    woeids: orderPlaces([...readPlaces(locations).keys()], positions),
    notifications: readNotifications(prefs),
    widgetPlacements: readWidgetPlacements(data),
  };
}

const hasContent = ({ prefs, locations }: LegacyData) =>
  Object.keys(prefs).length > 0 || locations.length > 0;

/** Both operations share one load of the data. A failed load counts as no data. */
export function createLegacyReader(readData: () => Promise<LegacyData | null>) {
  let load: Promise<LegacyData | null> | undefined;
  async function getData() {
    const data = await (load ??= readData().catch(() => null));
    return data && hasContent(data) ? data : null;
  }
  return {
    async read(): Promise<LegacySnapshot | null> {
      const data = await getData();
      return data && toLegacySnapshot(data);
    },
    async resolveLocations(): Promise<LegacyPlaces> {
      const data = await getData();
      return readPlaces(data?.locations ?? []);
    },
  };
}
