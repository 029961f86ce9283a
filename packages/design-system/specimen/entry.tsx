import { registerRootComponent } from 'expo';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { loadFonts } from '@packages/platform/fonts';
import { AppliedTheme } from '..';
import { fonts } from '../fonts';
import { SpecimenSheet } from './specimen-sheet';

const SpecimenPage = () => (
  <SafeAreaProvider>
    <AppliedTheme>
      <SpecimenSheet />
    </AppliedTheme>
  </SafeAreaProvider>
);

// A separate entry point for development and tests; the application never imports it.
void loadFonts(fonts).then(() => registerRootComponent(SpecimenPage));
