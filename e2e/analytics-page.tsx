/*
 * Mounts a small Expo Router application whose two screens produce screen views, impressions and
 * taps at known positions. The cards screen links to the details, whose button goes back, so a
 * test can leave and return. The route table is built in memory instead of being read from a
 * folder of route files.
 */
import '@/shell/services';
import { registerRootComponent } from 'expo';
import { ExpoRoot, Stack, useRouter } from 'expo-router';
import { useEffect, useReducer } from 'react';
import { Pressable, ScrollView, Text, View } from 'react-native';
import {
  logTap,
  ModuleImpression,
  ModuleImpressionProvider,
  ModulePositionRoot,
  useScreenView,
} from '@/analytics';
import { startApplication } from '@/shell/start-up';

// Two screens that log analytics events, for the browser tests only: the application never imports them.

const tap = { eventDescription: 'details_tap', moduleName: 'lower', linkElement: 'button', linkText: 'more' };

/** As high as a touch target, or that of one control would cover the other. */
const controlStyle = { height: 48 };

/** Re-renders constantly, which must not prevent its impression. */
function Card({ name, height }: { name: string; height: number }) {
  // The reducer needs no action, so the timer can call rerender directly. The count is displayed,
  // which makes every tick change the output.
  const [renders, rerender] = useReducer((count: number) => count + 1, 1);
  useEffect(() => {
    const timer = setInterval(rerender, 300);
    return () => clearInterval(timer);
  }, []);
  return (
    <ModuleImpression name={name}>
      <View style={{ height }}>
        <Text>{name}</Text>
        <Text>{renders}</Text>
      </View>
    </ModuleImpression>
  );
}

/**
 * The two upper cards and the buttons take 496 points, and the spacer adds 1000. "far-below" thus
 * starts at 1496 and should be seen only after scrolling.
 */
function CardScreen() {
  useScreenView({
    name: 'cards',
    pageType: 'minihome',
    pageTypeDetail: 'forecast',
    params: { zCity: 'Oslo' },
  });
  const router = useRouter();
  return (
    <ModuleImpressionProvider armed isActivePage>
      <ScrollView>
        <ModulePositionRoot>
          <Card name="upper" height={200} />
          <Card name="lower" height={200} />
          <Pressable role="button" onPress={() => logTap(tap)} style={controlStyle}>
            <Text>More</Text>
          </Pressable>
          <Pressable role="button" onPress={() => router.push('/details')} style={controlStyle}>
            <Text>Details</Text>
          </Pressable>
          <View style={{ height: 1000 }} />
          <Card name="far-below" height={200} />
        </ModulePositionRoot>
      </ScrollView>
    </ModuleImpressionProvider>
  );
}

function DetailsScreen() {
  // No page type is passed; the tests expect this view to be logged as "utility".
  useScreenView({ name: 'details', pageTypeDetail: 'details' });
  const router = useRouter();
  return (
    <Pressable role="button" onPress={() => router.back()}>
      <Text>Back</Text>
    </Pressable>
  );
}

const routes = { './_layout.tsx': Stack, './index.tsx': CardScreen, './details.tsx': DetailsScreen };
/**
 * Has the shape of a bundler's require.context: a function that returns the module for a key, with
 * keys, resolve and id attached to it.
 */
const context = Object.assign((file: string) => ({ default: Reflect.get(routes, file) }), {
  keys: () => Object.keys(routes),
  resolve: (file: string) => file,
  id: 'test-page',
});

startApplication();
registerRootComponent(() => <ExpoRoot context={context} />);
