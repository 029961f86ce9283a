import { act, render, screen } from '@testing-library/react';
import type { ForecastLayout } from '../forecast-layout';
import { PageVisibilityContext, SheetCards } from './sheet-cards';

const stub = vi.hoisted(() => (name: string) => ({ [name]: () => <li>{name}</li> }));
vi.mock('@/ads/spotlight-ad-slot', () => stub('SpotlightAdSlot'));
vi.mock('@/cards/air-quality', () => stub('AirQualityCard'));
vi.mock('@/cards/alert-chips', () => stub('AlertChipContainer'));
vi.mock('@/cards/assorted-conditions', () => stub('AssortedConditionsCard'));
vi.mock('@/cards/brand-partnership', () => stub('BrandPartnershipCard'));
vi.mock('@/cards/card-frame', () => stub('AccuWeatherCredit'));
vi.mock('@/cards/coming-up', () => stub('ComingUpCard'));
vi.mock('@/cards/minute-forecast', () => stub('MinuteForecast'));
vi.mock('@/cards/moon', () => stub('MoonCard'));
vi.mock('@/cards/pollen', () => stub('PollenCard'));
vi.mock('@/cards/radar', () => stub('RadarSnapshot'));
vi.mock('@/cards/today-forecast', () => stub('TodayForecast'));
vi.mock('@/preferences/display-announcement-card', () => stub('DisplayAnnouncementCard'));
vi.mock('@/widgets/promo/widget-promo-card', () => stub('WidgetPromoCard'));

const first = ['AlertChipContainer', 'MinuteForecast', 'TodayForecast'];
const left = [
  'DisplayAnnouncementCard',
  'ComingUpCard',
  'WidgetPromoCard',
  'BrandPartnershipCard',
  'RadarSnapshot',
];
const right = ['SpotlightAdSlot', 'AirQualityCard', 'PollenCard', 'AssortedConditionsCard', 'MoonCard'];

/** The cards' names, grouped by the stack they are in. */
const listStacks = () =>
  [...Map.groupBy(screen.getAllByRole('listitem'), (card) => card.parentElement).values()].map((cards) =>
    cards.map((card) => card.textContent),
  );

const sheet = (layout: ForecastLayout, isVisible: boolean) => (
  <PageVisibilityContext value={isVisible}>
    <SheetCards page={{ layout, pageKey: 'saved-7', coordinates: null, showUserLocation: false }} />
  </PageVisibilityContext>
);

it('mounts the coming days with the sheet of a visible page', () => {
  render(sheet('oneColumn', true));
  expect(listStacks()).toEqual([[...first, 'DisplayAnnouncementCard', 'ComingUpCard']]);
});

it.each<[ForecastLayout, string[][]]>([
  ['oneColumn', [[...first, ...left, ...right, 'AccuWeatherCredit']]],
  ['twoColumn', [first, [...left, 'AccuWeatherCredit'], right]],
])('orders the cards in %s, and mounts the lower ones once the page is visible', (layout, stacks) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const { rerender } = render(sheet(layout, false));
  expect(listStacks()).toEqual([first]);

  rerender(sheet(layout, true));
  // Each card starts the timer of the next.
  stacks.flat().forEach(() => act(() => void vi.runOnlyPendingTimers()));
  expect(listStacks()).toEqual(stacks);
  rerender(sheet(layout, false));
  expect(listStacks()).toEqual(stacks);
});
