import { useEffect } from 'react';
import {
  GetAirQualityDetailsDocument,
  GetConditionDetailsDocument,
  GetCurrentConditionsDocument,
  GetDailySummaryDocument,
  GetPollenDocument,
} from '@/graphql/documents';
import { type CardOptions, findFieldProblems } from '@/testing';
import type { ConditionDetailType } from '../condition-types';
import { linkedFieldsOf } from '../testing';
import { ConditionAboutThisData } from './about/about-this-data';
import { ConditionDataProvider, useConditionData } from './condition-data';
import { ConditionSummary } from './condition-summary';
import { CONDITIONS } from './conditions';

// The conditions are tested a day after their response, which would otherwise be replaced.
vi.mock('./use-day-rollover', () => ({ useDayRollover() {} }));
vi.mock('@/core/features', () => ({ useFeatures: () => ({}) }));

const place = { woeid: 1019 };

// findFieldProblems mutates the second entry of each list, so the second day and its second hour must be the ones on screen.
const SECOND_NOON = Date.UTC(2026, 3, 15, 11) / 1000;
const FIRST_NOON = SECOND_NOON - 86_400;
const setTime = (seconds: number) => void vi.setSystemTime(seconds * 1000);

function keepMidday({ zarvoWeatherData: { forecasts, airQuality } }: any) {
  for (const day of (forecasts ?? airQuality?.forecasts)?.hourly?.days ?? [])
    day.hours = day.hours.slice(11, 14);
}

beforeEach(() => void vi.useFakeTimers({ now: FIRST_NOON * 1000, toFake: ['Date'] }));
afterEach(() => void vi.useRealTimers());

function SecondDay({ condition }: { condition: ConditionDetailType }) {
  setTime(SECOND_NOON);
  useEffect(() => () => setTime(FIRST_NOON), []);
  return (
    <ConditionDataProvider condition={condition} place={place}>
      <Content condition={condition} />
    </ConditionDataProvider>
  );
}

function Content({ condition }: { condition: ConditionDetailType }) {
  const { view: View } = CONDITIONS[condition];
  return <View {...useConditionData()} selectedDay="today" />;
}

const details = { documents: [GetConditionDetailsDocument] };
/** Without hours a view renders its empty card, and an hour without a time is never the default selection. */
const hourly = ['all data', 'forecasts', 'hourly', 'days', 'hours', 'forecastTime'];

it.each<[ConditionDetailType, CardOptions, string[]]>([
  ['humidity', details, hourly],
  ['visibility', details, hourly],
  ['wind', { ...details, variables: { includeWind: true } }, hourly],
  // The level's text comes from the string table.
  ['uvIndex', { ...details, variables: { hourlyToDay: 2 } }, [...hourly, 'index']],
  // A type of an unknown kind has no card.
  ['pollen', { documents: [GetPollenDocument] }, ['kind']],
  [
    'moon',
    details,
    // A day without a phase is left out of both lists.
    [
      'all data',
      'forecasts',
      'daily',
      'days',
      'forecastTime',
      'moonPhase',
      'moonPhaseText',
      'moonRiseTimeText',
      'moonSetTimeText',
    ],
  ],
  [
    'airQuality',
    { documents: [GetAirQualityDetailsDocument] },
    // The index places the guide lines, the day's bounds find the day, and the reading names the dominant pollutant.
    [
      ...hourly,
      'airQuality',
      'scaleMaximum',
      'rank',
      'rangeMinimum',
      'dayStartTime',
      'dayEndTime',
      'reading',
      'dominantPollutantKind',
      'pollutants',
    ],
  ],
])('%s tolerates every missing field', { timeout: 180_000 }, async (condition, options, linkedFields) => {
  const problems = await findFieldProblems(<SecondDay condition={condition} />, {
    ...options,
    change: keepMidday,
  });
  expect(linkedFieldsOf(problems).sort()).toEqual([...linkedFields].sort());
});

it.each<[ConditionDetailType, CardOptions['documents']]>([
  ['airQuality', [GetAirQualityDetailsDocument]],
  ['pollen', [GetCurrentConditionsDocument, GetPollenDocument]],
  ['wind', [GetCurrentConditionsDocument]],
])('a missing fact about %s removes only its row', { timeout: 180_000 }, async (condition, documents) => {
  const about = <ConditionAboutThisData condition={condition} queryInput={place} />;
  const problems = await findFieldProblems(about, { documents });
  const lostRow = /loses "(Scale|Source|Location|Updated|.* ago)"$/;
  expect(problems.filter((problem) => !lostRow.test(problem))).toEqual([]);
});

it('the summary tolerates every missing field', async () => {
  const summary = <ConditionSummary queryInput={place} kind="WIND" day="tomorrow" />;
  expect(
    await findFieldProblems(summary, { documents: [GetDailySummaryDocument], variables: { kind: 'WIND' } }),
  ).toEqual([]);
});
