import { daysFrom } from './local-time.ts';
import { moonPhaseOf, moonTimes, nextMoonMilestone } from './moon.ts';
import { sunTimes } from './sun.ts';

const seconds = (moment: string) => Date.parse(moment) / 1000;
const minutesApart = (a: number, b: string) => Math.abs(a - seconds(b)) / 60;

describe('days', () => {
  it.each([
    ['Europe/London', '2026-03-28T12:00Z', [24, 23, 24]],
    ['America/New_York', '2026-10-31T12:00Z', [24, 25, 24]],
    // Clocks that skip midnight itself, east and west of Greenwich.
    ['Africa/Cairo', '2026-04-23T12:00Z', [24, 23, 24]],
    ['America/Santiago', '2026-09-05T12:00Z', [24, 23, 24]],
    ['Asia/Kolkata', '2026-06-01T12:00Z', [24, 24, 24]],
  ])('follow the daylight saving changes of %s', (timeZone, moment, hours) => {
    const days = daysFrom(timeZone, seconds(moment), 0, 2);
    expect(days.map(({ start, end }) => (end - start) / 3600)).toEqual(hours);
    expect(days[1]!.start).toBe(days[0]!.end);
  });

  it('begin at the same moment from the first to the last second of the day', () => {
    const [day] = daysFrom('Europe/London', seconds('2026-03-29T12:00Z'), 0, 0);
    const startsSeenFrom = (moment: number) =>
      daysFrom('Europe/London', moment, 0, 9).map(({ start }) => start);
    expect(startsSeenFrom(day!.end - 1)).toEqual(startsSeenFrom(day!.start));
    expect(startsSeenFrom(day!.end)[0]).toBe(day!.end);
  });
});

describe('sun', () => {
  it.each([
    [
      'London',
      'Europe/London',
      51.507,
      -0.128,
      '2026-06-21T12:00Z',
      '2026-06-21T03:43Z',
      '2026-06-21T20:21Z',
    ],
    [
      'Sydney',
      'Australia/Sydney',
      -33.869,
      151.209,
      '2026-12-21T12:00Z',
      '2026-12-20T18:41Z',
      '2026-12-21T09:05Z',
    ],
    // Its midsummer sun sets after midnight.
    [
      'Reykjavík',
      'Atlantic/Reykjavik',
      64.147,
      -21.94,
      '2026-06-21T12:00Z',
      '2026-06-21T02:55Z',
      '2026-06-22T00:04Z',
    ],
  ])('matches the almanac for %s', (_, timeZone, latitude, longitude, noon, rise, set) => {
    const { start } = daysFrom(timeZone, seconds(noon), 0, 0)[0]!;
    const { sunrise, sunset } = sunTimes(latitude, longitude, start);
    expect(minutesApart(sunrise!, rise)).toBeLessThan(2);
    expect(minutesApart(sunset!, set)).toBeLessThan(2);
  });

  it.each([
    ['midsummer', 69.65, '2026-06-20T22:00Z'],
    ['midwinter', 69.65, '2026-12-20T23:00Z'],
    ['any day at the pole', -90, '2026-03-10T11:00Z'],
  ])('neither rises nor sets on %s near a pole', (_, latitude, dayStart) => {
    expect(sunTimes(latitude, 19, seconds(dayStart))).toEqual({ sunrise: null, sunset: null });
  });
});

describe('moon', () => {
  it('matches the almanac for its phases', () => {
    const milestones = ['2026-02-17T12:01Z', '2026-02-24T12:28Z', '2026-03-03T11:38Z', '2026-03-11T09:39Z'];
    let time = seconds('2026-02-14T00:00Z');
    const phases = milestones.map((expected) => {
      const next = nextMoonMilestone(time);
      expect(minutesApart(next.time, expected)).toBeLessThan(30);
      time = next.time + 86_400;
      return next.phase;
    });
    expect(phases).toEqual(['NEW', 'FIRST_QUARTER', 'FULL', 'THIRD_QUARTER']);
  });

  it('is full for one day, between a waxing and a waning one', () => {
    const days = daysFrom('Europe/London', seconds('2026-03-02T12:00Z'), 0, 2);
    expect(days.map(({ start, end }) => moonPhaseOf(start, end))).toEqual([
      'WAXING_GIBBOUS',
      'FULL',
      'WANING_GIBBOUS',
    ]);
  });

  it('rises at about sunset when it is full', () => {
    const { start, end } = daysFrom('Europe/London', seconds('2026-03-03T12:00Z'), 0, 0)[0]!;
    expect(minutesApart(moonTimes(51.507, -0.128, start, end).moonrise!, '2026-03-03T17:55Z')).toBeLessThan(
      25,
    );
  });
});
