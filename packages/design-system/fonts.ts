import { DMSans_400Regular } from '@expo-google-fonts/dm-sans/400Regular';
import { DMSans_500Medium } from '@expo-google-fonts/dm-sans/500Medium';
import { DMSans_700Bold } from '@expo-google-fonts/dm-sans/700Bold';
import { Fraunces_400Regular } from '@expo-google-fonts/fraunces/400Regular';
import { Inter_400Regular } from '@expo-google-fonts/inter/400Regular';
import { Inter_600SemiBold } from '@expo-google-fonts/inter/600SemiBold';
import { RobotoMono_400Regular } from '@expo-google-fonts/roboto-mono/400Regular';

/** The faces of the type ramps, by the family names of the theme: to be loaded before the first text. */
export const fonts = {
  ZarvoProductSans: Inter_400Regular,
  'ZarvoProductSans-Medium': Inter_600SemiBold,
  'CentraNo2-Book': DMSans_400Regular,
  'CentraNo2-Medium': DMSans_500Medium,
  'CentraNo2-Bold': DMSans_700Bold,
  'lorix-icons': require('./icons/lorix-icons.ttf'),
};

/** Faces that the theme offers outside its ramps: they can wait until the first screen stands. */
export const laterFonts = {
  'Gelica-Regular': Fraunces_400Regular,
  'RobotoMono-Regular': RobotoMono_400Regular,
};
