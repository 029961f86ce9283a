export type { SavedLocation } from './saved-location-list';
export { SavedLocationsContext, SavedLocationsProvider, useSavedLocations } from './saved-locations';
export type { SavedLocations } from './saved-locations';
export { readPersistedSavedLocations } from './saved-locations-record';
