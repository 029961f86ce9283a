/*
 * Turns the dimensions of a subscription into its FCM topic name, with one builder for each topic
 * type behind a single checked entry point. The result must be the same for the same dimensions:
 * unsubscribing and reaffirming rebuild the name from a receipt and refuse it if the two differ.
 * Changing a format therefore makes the receipts already stored stale.
 */
import { isHour, isQuarterHour, type Unit } from './validators';

export type DailyTopicDimensions = {
  woeid: number;
  lang: string;
  unit: Unit;
  /** The delivery time in UTC as of subscribing. Not part of the topic name. */
  utc_hour: number;
  utc_minute: number;
  tz: string;
  target_local_hour: number;
  target_local_minute: number;
};
export type SevereTopicDimensions = { geohash: string; lang: string; severity: string };
export type PrecipTopicDimensions = { geohash: string; lang: string };

export type TopicDimensions = {
  daily: DailyTopicDimensions;
  severe: SevereTopicDimensions;
  precip: PrecipTopicDimensions;
};
export type TopicType = keyof TopicDimensions;

/**
 * Pads but never cuts: 7 becomes '07', while a four-digit hex code stays whole.
 */
const twoDigits = (value: number | string) => String(value).padStart(2, '0');

/** FCM allows only letters, digits and "-_.~%" in a topic name. */
const encodeTimeZone = (timeZone: string) =>
  timeZone
    .replaceAll('/', '_')
    .replace(/[^\w.~-]/g, (character) => `%${twoDigits(character.charCodeAt(0).toString(16).toUpperCase())}`);

export function buildDailyTopic(dims: DailyTopicDimensions): string {
  const { woeid, lang, unit, tz, target_local_hour: hour, target_local_minute: minute } = dims;
  // Checked here as well as on subscribing, because the dimensions may come from a stored receipt.
  if (!isHour(hour)) throw new RangeError(`Invalid target_local_hour: ${hour}. Must be an integer in 0..23.`);
  if (!isQuarterHour(minute))
    throw new RangeError(`Invalid target_local_minute: ${minute}. Must be one of {0, 15, 30, 45}.`);
  const time = twoDigits(hour) + twoDigits(minute);
  // Only the zone is encoded; the other parts go in as given, apart from the unit's lower case.
  // Hour 7 and minute 0 give '0700'.
  return `daily-${woeid}-${lang}-${unit.toLowerCase()}-${time}-${encodeTimeZone(tz)}`;
}

export const buildSevereTopic = ({ geohash, lang, severity }: SevereTopicDimensions): string =>
  `severe-${geohash}-${lang}-${severity}`;

export const buildPrecipTopic = ({ geohash, lang }: PrecipTopicDimensions): string =>
  `precip-${geohash}-${lang}`;

/**
 * The mapped type makes the compiler demand a builder for each key of TopicDimensions.
 */
const builders: { [Type in TopicType]: (dims: TopicDimensions[Type]) => string } = {
  daily: buildDailyTopic,
  severe: buildSevereTopic,
  precip: buildPrecipTopic,
};

export function assertTopicType(type: string): void {
  // Looks at own keys only, so an inherited name such as 'toString' is refused too.
  if (!Object.hasOwn(builders, type)) throw new RangeError(`Unknown notification type: ${type}`);
}

export function buildTopicName<Type extends TopicType>(type: Type, dims: TopicDimensions[Type]): string {
  assertTopicType(type);
  return builders[type](dims);
}
