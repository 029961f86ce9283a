import type { ThemeTokens } from '@packages/design-system';
import { getBuildExtras } from '@packages/platform/build-extras';
import type { Verdict } from './verdict';

export type TimeOfDay = 'day' | 'night';

type SpectrumName = keyof ThemeTokens['colors']['spectrum'];

/** The campaign's content, in American English only. */
export const campaign = {
  /** The campaign's name in analytics. */
  sheetName: 'orlo-vantis',
  sponsorName: 'Orlo Vantis',
  bio: 'Orlo follows the sun and owns no umbrella.',
  linkLabel: 'Zarvo x Orlo on Instagram',
  /** A build setting, used when remote config has no URL. */
  fallbackLinkUrl: () => getBuildExtras().campaignUrl as string,
  headshot: () => require('../../../assets/campaign/orlo-vantis.png'),
  headshotCutout: () => require('../../../assets/campaign/orlo-vantis-cutout.png'),
  headers: { day: 'TODAY’S SUMMER REPORT', night: 'TONIGHT’S SUMMER REPORT' },
  copy: {
    day: {
      good: [
        'There is a seat outside with your name on it.',
        'Today is what your sandals have been waiting for.',
      ],
      ok: ['Not quite perfect, but no excuse to stay in either.'],
      bad: [
        'The sofa called, and I think you should answer.',
        'The best view of today is from a warm kitchen.',
      ],
    },
    night: {
      good: [
        'Take the long way home tonight, the air is worth it.',
        'It is an evening for long tables and short sleeves.',
      ],
      ok: ['Tonight has a few quirks, and so do the best ones.'],
      bad: [
        'Tonight the rooftop is closed and the blanket is open.',
        'Let the weather have the night, you take the movie.',
      ],
    },
  } satisfies Record<TimeOfDay, Record<Verdict, string[]>>,
  tierColors: { good: 'indigo-12', ok: 'teal-12', bad: 'pink-12' } satisfies Record<Verdict, SpectrumName>,
} as const;

/** Rotates through the quips by the day of the month. */
export function pickCopy(timeOfDay: TimeOfDay, verdict: Verdict, date = new Date()): string {
  const quips = campaign.copy[timeOfDay][verdict];
  return quips[date.getDate() % quips.length]!;
}
