import '../theme/configure';
import { registerRootComponent } from 'expo';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { loadFonts } from '@platform/fonts';
import { fonts } from '../fonts';
import { SpecimenSheet } from './specimen-sheet';

const SpecimenPage = () => (
  <SafeAreaProvider>
    <SpecimenSheet />
  </SafeAreaProvider>
);

// A separate entry point for development and tests; the application never imports it.
void loadFonts(fonts).then(() => registerRootComponent(SpecimenPage));
