import { formatLocalizedTime, type Translate } from '@/i18n';
import type { RadarFrame } from './radar-frames';

type FrameLabel = { primary: string; secondary?: string };

type LabelOptions = { locale: string; uses24HourClock?: boolean; t?: Translate };

const echoKey = ((key: string) => key) as Translate;

/** A frame closer than this to the reference time may be labelled "Now". */
const NOW_LIMIT_SECONDS = 60;

/** A frame's clock time, and its offset in minutes from the reference time. */
export function formatFrameTimeParts({
  timestamp,
  referenceTimeSeconds,
  locale,
  uses24HourClock,
  t = echoKey,
  allowNowLabel = true,
}: LabelOptions & {
  timestamp: number;
  referenceTimeSeconds: number;
  allowNowLabel?: boolean;
}): FrameLabel {
  const difference = timestamp - referenceTimeSeconds;
  if (allowNowLabel && Math.abs(difference) < NOW_LIMIT_SECONDS) return { primary: t('radar.scrubber.now') };

  const primary = formatLocalizedTime(timestamp * 1000, locale, { uses24HourClock }) ?? '';
  const count = Math.round(Math.abs(difference) / 60);
  if (count === 0) return { primary };
  const key = difference < 0 ? 'radar.scrubber.minutesAgo' : 'radar.scrubber.minutesAhead';
  return { primary, secondary: t(key, { count }) };
}

/** The scrubber's labels for the selected frame. Only the timeline's now frame reads "Now". */
export function scrubberLabelParts({
  activeFrame,
  isNowFrame,
  referenceTimeSeconds,
  t = echoKey,
  ...options
}: LabelOptions & {
  activeFrame: RadarFrame | null | undefined;
  isNowFrame: boolean;
  referenceTimeSeconds: number | null | undefined;
}): FrameLabel {
  if (!activeFrame || referenceTimeSeconds == null) return { primary: '' };
  if (isNowFrame) return { primary: t('radar.scrubber.now') };
  const { timestamp } = activeFrame;
  return formatFrameTimeParts({ ...options, t, timestamp, referenceTimeSeconds, allowNowLabel: false });
}
