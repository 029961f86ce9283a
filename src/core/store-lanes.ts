/** The build profiles whose builds go to a store. */
export const storeLanes = ['production', 'beta', 'dogfood'] as const;

export const isStoreLane = (buildProfile: string) => storeLanes.some((lane) => lane === buildProfile);
