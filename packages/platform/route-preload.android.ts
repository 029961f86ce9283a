/** Every route is in the one bundle. */
export async function preloadRoutes(_files: string[]): Promise<void> {}
