import { createContext, memo, type ReactNode, use, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native-unistyles';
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
import { WidgetPromoCard } from '@/widgets/promo/widget-promo-card';
import { HStack, VStack } from '@design-system';
import type { ForecastLayout } from '../forecast-layout';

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
};

/** Whether the user is looking at the page, with the pager at rest. */
export const PageVisibilityContext = createContext(false);

const PageWidgetPromo = () => <WidgetPromoCard visible={use(PageVisibilityContext)} />;

const PageSpotlightAd = ({ pageKey }: { pageKey: string }) => (
  <SpotlightAdSlot pageKey={pageKey} active={use(PageVisibilityContext)} />
);

type DrawCard = (page: SheetPage) => ReactNode;

/**
 * Each card, drawn from a function, so that its module is loaded when it first shows. Every card decides for
 * itself whether it has anything to say.
 */
const cards = {
  alerts: () => <AlertChipContainer />,
  nextHour: () => <MinuteForecast />,
  today: ({ data, error }) => <TodayForecast data={data} error={error} />,
  displayAnnouncement: () => <DisplayAnnouncementCard />,
  comingUp: ({ data, error }) => <ComingUpCard data={data} error={error} />,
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
} satisfies Record<string, DrawCard>;

type CardName = keyof typeof cards;

/** The cards over the full width, which every page shows at once. */
const firstCards: CardName[] = ['alerts', 'nextHour', 'today'];

/** The cards below them, in one column or in two. */
const lowerCards: Record<ForecastLayout, Record<'primary' | 'secondary', CardName[]>> = {
  oneColumn: {
    primary: ['displayAnnouncement', 'comingUp', 'widgetPromo', 'brandPartnership', 'radar'],
    secondary: ['spotlightAd', 'airQuality', 'pollen', 'conditions', 'moon', 'credit'],
  },
  twoColumn: {
    primary: ['displayAnnouncement', 'comingUp', 'widgetPromo', 'brandPartnership', 'radar', 'credit'],
    secondary: ['spotlightAd', 'airQuality', 'pollen', 'conditions', 'moon'],
  },
};

type CardProps = { name: CardName; page: SheetPage };

/** Apart from its neighbours, which come one after the other: a card draws again only when its page has changed. */
const Card = memo(function Card({ name, page }: CardProps) {
  const drawCard: DrawCard = cards[name];
  return drawCard(page);
});

const drawCards = (names: CardName[], page: SheetPage): ReactNode =>
  names.map((name) => <Card key={name} name={name} page={page} />);

/** All cards of a page, in their order. */
export function SheetCards({ page }: { page: SheetPage }) {
  return (
    <>
      {drawCards(firstCards, page)}
      <BelowFold page={page} />
    </>
  );
}

/**
 * The cards that one sees after scrolling. They come while the user looks at the page, and stay from then on. Each
 * waits for a drawing of its own: all at once would hold up a finger that moves the page by then.
 */
function BelowFold({ page }: { page: SheetPage }) {
  const { primary, secondary } = lowerCards[page.layout];
  const names = [...primary, ...secondary];
  const isVisible = use(PageVisibilityContext);
  const [mountedCount, setMountedCount] = useState(0);
  const isWaiting = isVisible && mountedCount < names.length;
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setTimeout(() => setMountedCount(mountedCount + 1));
    return () => clearTimeout(timer);
  }, [isWaiting, mountedCount]);

  const mounted = new Set(names.slice(0, mountedCount));
  const drawMounted = (column: CardName[]) =>
    drawCards(
      column.filter((name) => mounted.has(name)),
      page,
    );
  return <Columns layout={page.layout} primary={drawMounted(primary)} secondary={drawMounted(secondary)} />;
}

type ColumnsProps = { layout: ForecastLayout; primary: ReactNode; secondary: ReactNode };

function Columns({ layout, primary, secondary }: ColumnsProps) {
  if (layout === 'oneColumn') return [primary, secondary];
  return (
    <HStack width="100%" gap="2.5" alignItems="flex-start">
      <VStack gap="2.5" minWidth={0} style={styles.primaryColumn}>
        {primary}
      </VStack>
      <VStack gap="2.5" minWidth={0} flex="1">
        {secondary}
      </VStack>
    </HStack>
  );
}

const styles = StyleSheet.create(() => ({
  primaryColumn: { flexBasis: 0, flexGrow: 1.35, flexShrink: 1 },
}));
