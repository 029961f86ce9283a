export type { SavedLocation } from './saved-location-list';
export { SavedLocationsContext, SavedLocationsProvider, useSavedLocations } from './saved-locations';
export type { SavedLocations } from './saved-locations';
export {
  isPersistedSavedLocationsPayload,
  parseSavedLocationsFromPayload,
  readPersistedSavedLocations,
} from './saved-locations-record';
export type { PersistedSavedLocationsPayload } from './saved-locations-record';
