import { createContext, memo, type ReactNode, startTransition, use, useEffect, useState } from 'react';
import { SpotlightAdSlot } from '@/ads/spotlight-ad-slot';
import { AirQualityCard } from '@/cards/air-quality';
import { AlertChipContainer } from '@/cards/alert-chips';
import { AssortedConditionsCard } from '@/cards/assorted-conditions';
import { BrandPartnershipCard } from '@/cards/brand-partnership';
import { AccuWeatherCredit } from '@/cards/card-frame';
import { ComingUpCard } from '@/cards/coming-up';
import { MinuteForecast } from '@/cards/minute-forecast';
import { MoonCard } from '@/cards/moon';
import { PollenCard } from '@/cards/pollen';
import { RadarSnapshot } from '@/cards/radar';
import { TodayForecast } from '@/cards/today-forecast';
import type { Coordinates } from '@/core/location';
import type { GetDailyForecastQuery } from '@/graphql/generated/graphql';
import { DisplayAnnouncementCard } from '@/preferences/display-announcement-card';
import { RenderBoundary } from '@/weather/render-boundary';
import { WidgetPromoCard } from '@/widgets/promo/widget-promo-card';
import type { ForecastLayout } from '../forecast-layout';
import { Columns } from './columns';

/** What the sheet passes to its cards. They query everything else themselves. */
export type SheetPage = {
  /** The daily forecast, which several cards share. */
  data?: GetDailyForecastQuery;
  /** Whether today's card keeps its place, because its forecast has ended and the next is being requested. */
  isTodayAwaited?: boolean;
  layout: ForecastLayout;
  pageKey: string;
  coordinates: Coordinates | null;
  /** A saved place's name, for the radar card. */
  geocodeQuery?: string;
  showUserLocation: boolean;
};

/** True once the pager has settled on the page, until the page is left. */
export const PageVisibilityContext = createContext(false);

const PageWidgetPromo = () => <WidgetPromoCard visible={use(PageVisibilityContext)} />;

const PageSpotlightAd = ({ pageKey }: { pageKey: string }) => (
  <SpotlightAdSlot pageKey={pageKey} active={use(PageVisibilityContext)} />
);

/** Full width in both layouts, and mounted with the sheet. */
const firstCards = ['alerts', 'nextHour', 'today'] as const;

const primary = ['displayAnnouncement', 'comingUp', 'widgetPromo', 'brandPartnership', 'radar'] as const;
const secondary = ['spotlightAd', 'airQuality', 'pollen', 'conditions', 'moon'] as const;

/** In one column, `secondary` follows `primary`. */
const lowerCards = {
  oneColumn: { primary, secondary: [...secondary, 'credit'] },
  twoColumn: { primary: [...primary, 'credit'], secondary },
} as const;

type LowerCards = (typeof lowerCards)[ForecastLayout];
type CardName = (typeof firstCards | LowerCards['primary'] | LowerCards['secondary'])[number];

type RenderCard = (page: SheetPage) => ReactNode;

/**
 * Render functions, so that a card's module loads only when the card first mounts. Every card decides for itself
 * whether it renders anything.
 */
const cards: Record<CardName, RenderCard> = {
  alerts: () => <AlertChipContainer />,
  nextHour: () => <MinuteForecast />,
  today: ({ data, isTodayAwaited }) => <TodayForecast data={data} isAwaited={isTodayAwaited} />,
  displayAnnouncement: () => <DisplayAnnouncementCard />,
  comingUp: ({ data, isTodayAwaited }) => <ComingUpCard data={data} isTodayAwaited={isTodayAwaited} />,
  widgetPromo: () => <PageWidgetPromo />,
  brandPartnership: () => <BrandPartnershipCard />,
  radar: ({ layout, coordinates, geocodeQuery, showUserLocation }) => (
    <RadarSnapshot
      cardLayout={layout === 'twoColumn' ? 'editorialColumn' : 'default'}
      coordinates={coordinates}
      geocodeQuery={geocodeQuery}
      showUserLocation={showUserLocation}
    />
  ),
  spotlightAd: ({ pageKey }) => <PageSpotlightAd pageKey={pageKey} />,
  airQuality: () => <AirQualityCard />,
  pollen: () => <PollenCard />,
  conditions: () => <AssortedConditionsCard />,
  moon: () => <MoonCard />,
  credit: () => <AccuWeatherCredit />,
};

type CardProps = { name: CardName; page: SheetPage };

/** Memoized, so that mounting the next card does not re-render the ones before it. */
const Card = memo(function Card({ name, page }: CardProps) {
  return cards[name](page);
});

const renderCards = (names: readonly CardName[], page: SheetPage): ReactNode =>
  names.map((name) => (
    <RenderBoundary key={name} name={name}>
      <Card name={name} page={page} />
    </RenderBoundary>
  ));

export function SheetCards({ page }: { page: SheetPage }) {
  return (
    <>
      {renderCards(firstCards, page)}
      <BelowFold page={page} />
    </>
  );
}

/**
 * The lower cards mount while the page is visible, and then stay. The coming days belong to the first screen and mount
 * with the sheet. The others follow one by one: all at once would block a gesture that has begun meanwhile.
 */
function BelowFold({ page }: { page: SheetPage }) {
  const { primary, secondary } = lowerCards[page.layout];
  const names: CardName[] = [...primary, ...secondary];
  const isVisible = use(PageVisibilityContext);
  const [mountedCount, setMountedCount] = useState(isVisible ? names.indexOf('comingUp') + 1 : 0);
  const isWaiting = isVisible && mountedCount < names.length;
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setTimeout(() => startTransition(() => setMountedCount(mountedCount + 1)));
    return () => clearTimeout(timer);
  }, [isWaiting, mountedCount]);

  const mounted = new Set(names.slice(0, mountedCount));
  const renderMounted = (column: readonly CardName[]) =>
    renderCards(
      column.filter((name) => mounted.has(name)),
      page,
    );
  return (
    <Columns layout={page.layout} primary={renderMounted(primary)} secondary={renderMounted(secondary)} />
  );
}
