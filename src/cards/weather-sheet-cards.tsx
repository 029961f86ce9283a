import { Fragment, type ReactNode } from 'react';
import type { Coordinates } from '@/core/location';
import type { ForecastLayout } from '@/forecast/forecast-layout';
import type { GetDailyForecastQuery } from '@/graphql/generated/graphql';
import { RadarSnapshot } from '@/radar';
import { AirQualityCard } from './air-quality';
import { AlertChipContainer } from './alert-chips';
import { AssortedConditionsCard } from './assorted-conditions';
import { BrandPartnershipCard } from './brand-partnership';
import { AccuWeatherCredit } from './card-frame';
import { ComingUpCard } from './coming-up';
import { MinuteForecast } from './minute-forecast';
import { MoonCard } from './moon';
import { PollenCard } from './pollen';
import { TodayForecast } from './today-forecast';

/** What the cards are told about their page. All other weather they read themselves. */
export type SheetPage = {
  /** The daily forecast, which several cards share. Both can be there. */
  data?: GetDailyForecastQuery;
  error?: Error;
  layout: ForecastLayout;
  pageKey: string;
  coordinates: Coordinates | null;
  /** The name of a saved place, for the map. */
  geocodeQuery?: string;
  showUserLocation: boolean;
  /** The user is looking at this page, and the pager is at rest. */
  isVisible: boolean;
};

type DrawCard = (page: SheetPage) => ReactNode;

/**
 * Each card, drawn from a function, so that its module is loaded when it first shows. Every card decides for
 * itself whether it has anything to say.
 */
const cards = {
  alerts: () => <AlertChipContainer />,
  nextHour: () => <MinuteForecast />,
  today: ({ data, error }) => <TodayForecast data={data} error={error} />,
  // announcement: () => <DisplayAnnouncementCard />,
  comingUp: ({ data, error }) => <ComingUpCard data={data} error={error} />,
  // widgetPromotion: ({ isVisible }) => <WidgetPromoCard visible={isVisible} />,
  brandPartnership: () => <BrandPartnershipCard />,
  radar: ({ layout, coordinates, geocodeQuery, showUserLocation }) => (
    <RadarSnapshot
      cardLayout={layout === 'twoColumn' ? 'editorialColumn' : 'default'}
      coordinates={coordinates}
      geocodeQuery={geocodeQuery}
      showUserLocation={showUserLocation}
    />
  ),
  // spotlight: ({ pageKey, isVisible }) => <SpotlightAdSlot pageKey={pageKey} active={isVisible} />,
  airQuality: () => <AirQualityCard />,
  pollen: () => <PollenCard />,
  conditions: () => <AssortedConditionsCard />,
  moon: () => <MoonCard />,
  credit: () => <AccuWeatherCredit />,
} satisfies Record<string, DrawCard>;

export type CardName = keyof typeof cards;

/** The cards over the full width, which every page shows at once. */
export const firstCards: CardName[] = ['alerts', 'nextHour', 'today'];

type LowerCards = Record<'primary' | 'secondary' | 'last', CardName[]>;

/** The cards below them, in one column or in two. With two the advertisement heads the right one. */
export const lowerCards: Record<ForecastLayout, LowerCards> = {
  oneColumn: {
    // 'announcement' before them, 'widgetPromotion' after 'comingUp', 'spotlight' after them
    primary: ['comingUp', 'brandPartnership', 'radar'],
    secondary: ['airQuality', 'pollen', 'conditions', 'moon'],
    last: ['credit'],
  },
  twoColumn: {
    // 'announcement' before them, 'widgetPromotion' after 'comingUp'
    primary: ['comingUp', 'brandPartnership', 'radar', 'credit'],
    // 'spotlight' before them
    secondary: ['airQuality', 'pollen', 'conditions', 'moon'],
    last: [],
  },
};

export const drawCards = (names: CardName[], page: SheetPage): ReactNode =>
  names.map((name) => {
    const drawCard: DrawCard = cards[name];
    return <Fragment key={name}>{drawCard(page)}</Fragment>;
  });
