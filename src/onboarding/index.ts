export { DisplayPreferencePopover } from './display-preference-popover';
export {
  SavedPlacesPopover,
  useDismissSavedPlacesPopover,
  useDismissUserSettingsPopover,
  UserSettingsPopover,
} from './first-run-tips';
export { useLaunchLocationPrompt } from './launch-location-prompt';
export { OnboardingFlow } from './onboarding-flow';
