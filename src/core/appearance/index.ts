export { getAppliedDisplayPreference, getRenderedThemeName } from './display-preference';
export type { DisplayPreference } from './display-preference';
export {
  DisplayPreferenceContext,
  DisplayPreferenceProvider,
  useDisplayPreference,
} from './display-preference-provider';
export { installDevThemeToggle } from './theme-bootstrap';
export { whenThemeReady } from './theme-ready';
/** The applied theme. React Native's hook of the same name gives the device's. */
export { useThemeName as useColorScheme } from '@packages/design-system';
