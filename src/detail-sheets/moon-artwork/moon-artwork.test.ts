import { resolveMoonArtwork } from './moon-art';
import { buildMoonPhaseSpans } from './moon-phase-spans';
import { MOON_PHOTOS } from './moon-photos';

const photo = (age: number) => ({ kind: 'photo', source: MOON_PHOTOS[age] });

it.each([
  [{ moonAge: 0 }, photo(0)],
  [{ moonAge: 29, moonPhase: 'FULL' }, photo(29)],
  [{ moonAge: 12.5, moonPhase: 'FULL' }, photo(14)],
  [{ moonAge: 30, moonPhase: 'THIRD_QUARTER' }, photo(22)],
  [
    { moonAge: -1, moonPhase: 'BLUE', moonPhaseIconName: 'FullMoon' },
    { kind: 'icon', name: 'FullMoon' },
  ],
  [{ moonPhaseIconName: 'NewMoon' }, { kind: 'icon', name: 'NewMoon' }],
  [{ moonPhase: 'BLUE', moonPhaseIconName: 'BlueMoon' }, null],
  [{ moonAge: null, moonPhase: null, moonPhaseIconName: null }, null],
  [null, null],
])('resolves the artwork of %j', (day, art) => {
  expect(resolveMoonArtwork(day)).toEqual(art);
});

it('groups consecutive days by phase, and ends a span at a day without one', () => {
  const days = ['FULL', 'FULL', null, 'FULL', 'WANING_GIBBOUS'].map((moonPhase, index) => ({
    moonPhase,
    moonPhaseText: moonPhase && `${moonPhase} moon`,
    monthDayText: `May ${index + 1}`,
  }));
  const spansOf = (list: typeof days) =>
    buildMoonPhaseSpans(list).map(({ text, startMonthDayText, endMonthDayText, dayCount, startsToday }) => [
      text,
      startMonthDayText,
      endMonthDayText,
      dayCount,
      startsToday,
    ]);
  expect(spansOf(days)).toEqual([
    ['FULL moon', 'May 1', 'May 2', 2, true],
    ['FULL moon', 'May 4', 'May 4', 1, false],
    ['WANING_GIBBOUS moon', 'May 5', 'May 5', 1, false],
  ]);
  expect(spansOf(days.slice(2))[0]).toEqual(['FULL moon', 'May 4', 'May 4', 1, false]);
});
