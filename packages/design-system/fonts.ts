import { commonGlyphs } from './icons/common-glyphs';

/** The unicode range of Fontsource's "latin" subsets. */
const latin =
  'U+0000-00FF,U+0131,U+0152-0153,U+02BB-02BC,U+02C6,U+02DA,U+02DC,U+0304,U+0308,U+0329,U+2000-206F,U+20AC,' +
  'U+2122,U+2191,U+2193,U+2212,U+2215,U+FEFF,U+FFFD';

/** Browser font files by the theme's family names. Families outside the type ramps are rare, so none is preloaded. */
export const fonts = {
  ZarvoProductSans: {
    common: require('@fontsource/inter/files/inter-latin-400-normal.woff2'),
    characters: latin,
    whole: require('@expo-google-fonts/inter/400Regular/Inter_400Regular.ttf'),
  },
  'ZarvoProductSans-Medium': {
    common: require('@fontsource/inter/files/inter-latin-600-normal.woff2'),
    characters: latin,
    whole: require('@expo-google-fonts/inter/600SemiBold/Inter_600SemiBold.ttf'),
  },
  'CentraNo2-Book': {
    common: require('@fontsource/dm-sans/files/dm-sans-latin-400-normal.woff2'),
    characters: latin,
    whole: require('@expo-google-fonts/dm-sans/400Regular/DMSans_400Regular.ttf'),
  },
  'CentraNo2-Medium': {
    common: require('@fontsource/dm-sans/files/dm-sans-latin-500-normal.woff2'),
    characters: latin,
    whole: require('@expo-google-fonts/dm-sans/500Medium/DMSans_500Medium.ttf'),
  },
  'CentraNo2-Bold': {
    common: require('@fontsource/dm-sans/files/dm-sans-latin-700-normal.woff2'),
    characters: latin,
    whole: require('@expo-google-fonts/dm-sans/700Bold/DMSans_700Bold.ttf'),
  },
  'Gelica-Regular': require('@expo-google-fonts/fraunces/400Regular/Fraunces_400Regular.ttf'),
  'RobotoMono-Regular': require('@expo-google-fonts/roboto-mono/400Regular/RobotoMono_400Regular.ttf'),
  'lorix-icons': {
    common: require('./icons/common-glyphs.ttf'),
    characters: commonGlyphs,
    whole: require('./icons/lorix-icons.ttf'),
  },
};
