import '@expo/metro-runtime';
import { ExpoRoot } from 'expo-router';
import { ctx } from 'expo-router/_ctx';
import 'expo-router/build/fast-refresh';
import { renderRootComponent } from 'expo-router/build/renderRootComponent';
import Head from 'expo-router/head';
import { retryableRoutes } from './retryable-routes';

// In development a failed download is a build error, which the error overlay explains.
const routes = __DEV__ ? ctx : retryableRoutes(ctx);

/** The same as in `expo-router/entry`, but for the routes. */
function Application() {
  return (
    <Head.Provider>
      <ExpoRoot context={routes} />
    </Head.Provider>
  );
}

renderRootComponent(Application);
