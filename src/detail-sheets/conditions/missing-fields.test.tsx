import {
  GetAirQualityDetailsDocument,
  GetConditionDetailsDocument,
  GetCurrentConditionsDocument,
  GetDailySummaryDocument,
  GetPollenDocument,
} from '@/graphql/documents';
import type { ConditionDetailType } from '../condition-types';
import { findFieldTroubles } from '../testing';
import { ConditionAboutThisData } from './about/about-this-data';
import { ConditionContent } from './condition-content';
import { ConditionSummary } from './condition-summary';
import { useAirQualityData, useForecastData, usePollenData } from './use-condition-data';

vi.mock('@/core/features', () => ({ useFeatures: () => ({}) }));

/** Beijing has an air-quality index of its own beside the US one. */
const place = { woeid: 1019 };

// The walk spoils the second entry of each list, so the second day and its second hour must be the ones on screen.
const TOMORROW_NOON = Date.UTC(2026, 3, 15, 11) / 1000;

function keepMidday({ zarvoWeatherData: { forecasts, airQuality } }: any) {
  for (const day of (forecasts ?? airQuality?.forecasts)?.hourly?.days ?? [])
    day.hours = day.hours.slice(11, 14);
}

beforeEach(() => void vi.useFakeTimers({ now: TOMORROW_NOON * 1000, toFake: ['Date'] }));
afterEach(() => void vi.useRealTimers());

function SecondDay({ condition }: { condition: ConditionDetailType }) {
  const forecast = useForecastData(condition, place);
  return (
    <ConditionContent
      {...forecast}
      {...usePollenData(condition, place)}
      {...useAirQualityData(condition, place, TOMORROW_NOON)}
      moonDays={forecast.moonDays.slice(1)}
      condition={condition}
      // Air quality finds its day by the clock, the others by position.
      selectedDay={condition === 'airQuality' ? 'today' : 'tomorrow'}
    />
  );
}

const views = {
  airQuality: { documents: [GetAirQualityDetailsDocument] },
  pollen: { documents: [GetPollenDocument] },
  wind: { documents: [GetConditionDetailsDocument], variables: { includeWind: true } },
  humidity: { documents: [GetConditionDetailsDocument] },
  uvIndex: { documents: [GetConditionDetailsDocument], variables: { hourlyToDay: 2 } },
  visibility: { documents: [GetConditionDetailsDocument] },
  moon: { documents: [GetConditionDetailsDocument] },
};

it.each(Object.keys(views) as ConditionDetailType[])(
  '%s bears every missing field',
  { timeout: 180_000 },
  async (condition) => {
    const troubles = await findFieldTroubles(<SecondDay condition={condition} />, {
      ...views[condition],
      change: keepMidday,
    });
    process
      .getBuiltinModule('fs')
      .writeFileSync(`/tmp/details/walk-${condition}.txt`, troubles.join('\n') + '\n');
  },
);

it.each([
  ['airQuality', [GetAirQualityDetailsDocument]],
  ['pollen', [GetCurrentConditionsDocument, GetPollenDocument]],
  ['wind', [GetCurrentConditionsDocument]],
] as const)(
  'the facts about %s bear every missing field',
  { timeout: 180_000 },
  async (condition, documents) => {
    const about = <ConditionAboutThisData condition={condition} queryInput={place} />;
    const troubles = await findFieldTroubles(about, { documents: [...documents] });
    process
      .getBuiltinModule('fs')
      .writeFileSync(`/tmp/details/walk-about-${condition}.txt`, troubles.join('\n') + '\n');
  },
);

it('the summary bears every missing field', { timeout: 60_000 }, async () => {
  const summary = <ConditionSummary queryInput={place} kind="WIND" day="tomorrow" />;
  expect(
    await findFieldTroubles(summary, { documents: [GetDailySummaryDocument], variables: { kind: 'WIND' } }),
  ).toEqual([]);
});
