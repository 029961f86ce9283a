import { formatLocalizedTime, type Translate } from '@/i18n';
import type { RadarFrame } from './radar-frames';

type FrameLabel = { primary: string; secondary?: string };

type LabelSetting = { locale: string; uses24HourClock?: boolean; t: Translate };

/** Closer than this to the reference time a frame may be called "Now". */
const NOW_LIMIT_SECONDS = 60;

/** When a frame is valid: the time of day, and how long that is from now. */
export function formatFrameTimeParts({
  timestamp,
  referenceTimeSeconds,
  locale,
  uses24HourClock,
  t,
  allowNowLabel = true,
}: LabelSetting & {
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

/** What stands above the scrubber for the frame that it points at. */
export function scrubberLabelParts({
  activeFrame,
  isNowFrame,
  referenceTimeSeconds,
  ...setting
}: LabelSetting & {
  activeFrame: RadarFrame | null | undefined;
  isNowFrame: boolean;
  referenceTimeSeconds: number | null | undefined;
}): FrameLabel {
  if (!activeFrame || referenceTimeSeconds == null) return { primary: '' };
  if (isNowFrame) return { primary: setting.t('radar.scrubber.now') };
  const { timestamp } = activeFrame;
  return formatFrameTimeParts({ ...setting, timestamp, referenceTimeSeconds, allowNowLabel: false });
}
