/** Every route is in the one bundle. */
export function preloadRoutes(): void {}
