import { ApolloProvider } from '@apollo/client/react';
import { DarkTheme, DefaultTheme, ThemeProvider } from 'expo-router';
import { type ComponentType, type PropsWithChildren, type ReactNode, StrictMode } from 'react';
import { AdsProvider } from '@/ads';
import { BrandPartnershipDismissProvider } from '@/cards/brand-partnership';
import { DisplayPreferenceProvider, useColorScheme } from '@/core/appearance';
import { FeatureProvider } from '@/core/features';
import { LocationProvider } from '@/core/location';
import { OnboardingProvider } from '@/core/onboarding';
import { OutageProvider } from '@/core/outage';
import { SavedLocationsProvider } from '@/core/places';
import { UnitsPreferenceProvider } from '@/core/units';
import { contentGatewayClient } from '@/graphql/client';
import { MigrationGate } from '@/migration';
import { NotificationFeatureProviders } from '@/notifications';
import { RadarTimeProvider } from '@/radar';
import { WidgetLocationPrimingProvider, WidgetPromoProvider } from '@/widgets';
import { AppliedTheme, LorixGestureProvider, useTheme } from '@packages/design-system';
import { KeyboardProvider } from '@packages/platform/keyboard';
import { FpsDisplay } from './fps-display';
import { KillSwitchOverlay } from './kill-switch-screen';
import { NavigationStack } from './navigation-stack';
import { OutageToastOverlay } from './outage-toast-overlay';
import { LaunchSplashController } from './splash/launch-splash-controller';
import { AndroidSystemBarsController } from './system-bars-controller';

type Layer = ComponentType<{ children: ReactNode }>;

/** The navigation theme's background shows behind screens that set none. */
function NavigationTheme({ children }: PropsWithChildren) {
  const theme = useTheme();
  const base = useColorScheme() === 'dark' ? DarkTheme : DefaultTheme;
  const colors = { ...base.colors, background: theme.colors.background.primary };
  return <ThemeProvider value={{ ...base, colors }}>{children}</ThemeProvider>;
}

const GestureRoot = ({ children }: PropsWithChildren) => (
  <LorixGestureProvider>
    {children}
    <FpsDisplay />
  </LorixGestureProvider>
);

const GraphqlProvider = ({ children }: PropsWithChildren) => (
  <ApolloProvider client={contentGatewayClient}>{children}</ApolloProvider>
);

/** The outage toast renders above the application, and the kill-switch screen above both. */
const ServiceNotices = ({ children }: PropsWithChildren) => (
  <KillSwitchOverlay>
    {children}
    <OutageToastOverlay />
  </KillSwitchOverlay>
);

/** The provider tree, outermost first. A provider may read every provider above it and none below it. */
const layers: Layer[] = [
  StrictMode,
  AppliedTheme,
  GestureRoot,
  NavigationTheme,
  KeyboardProvider,
  GraphqlProvider,
  OutageProvider,
  ServiceNotices,
  // The providers below wait for the gate before they read stored records, which the migration may write.
  MigrationGate,
  UnitsPreferenceProvider,
  FeatureProvider,
  DisplayPreferenceProvider,
  AdsProvider,
  WidgetPromoProvider,
  BrandPartnershipDismissProvider,
  LocationProvider,
  SavedLocationsProvider,
  OnboardingProvider,
  WidgetLocationPrimingProvider,
  RadarTimeProvider,
  NotificationFeatureProviders,
];

export const RootLayout = () =>
  layers.reduceRight<ReactNode>(
    (inside, Layer) => <Layer>{inside}</Layer>,
    <>
      <AndroidSystemBarsController />
      <LaunchSplashController>
        <NavigationStack />
      </LaunchSplashController>
    </>,
  );
