export { getAppliedDisplayPreference, getRenderedThemeName } from './display-preference';
export type { DisplayPreference } from './display-preference';
export {
  DisplayPreferenceContext,
  DisplayPreferenceProvider,
  useDisplayPreference,
} from './display-preference-provider';
export { installDevThemeToggle } from './theme-bootstrap';
export { whenThemeReady } from './theme-ready';
export { useColorScheme } from './use-color-scheme';
