import { ctx } from 'expo-router/_ctx';

/**
 * Downloads these route files, named as in `./share.tsx`. A route that still has to load suspends, and React then
 * holds its content back for 300 ms. Never fails: a route that could not be loaded is tried again when it opens.
 */
export async function preloadRoutes(files: string[]): Promise<void> {
  // The development server would build a bundle for each of them.
  if (!__DEV__) await Promise.allSettled(files.map((file) => ctx(file)));
}
