import { ctx } from 'expo-router/_ctx';

/**
 * Downloads every route, so that it also opens without a connection. A route that still has to load suspends, and React
 * then holds its content back for 300 ms. One that cannot be downloaded is tried again when it opens.
 */
export function preloadRoutes(): void {
  // The development server would build a bundle for each of them.
  if (__DEV__) return;
  for (const file of ctx.keys()) (ctx(file) as Promise<unknown>).catch(() => {});
}
