/**
 * Lists the font files to embed, with paths from the project's root. The family names are not
 * those of the faces: "ZarvoProductSans-Medium" is Inter at 600, whereas "CentraNo2-Medium" is DM
 * Sans at 500. The weight must therefore follow the file, not the name.
 */
const google = (folder: string, face: string) => `./node_modules/@expo-google-fonts/${folder}/${face}.ttf`;

/** The fonts embedded in the Android build, by the theme's family names: [file, weight]. */
export const embeddedFonts: Record<string, readonly [path: string, weight: number]> = {
  ZarvoProductSans: [google('inter/400Regular', 'Inter_400Regular'), 400],
  'ZarvoProductSans-Medium': [google('inter/600SemiBold', 'Inter_600SemiBold'), 600],
  'CentraNo2-Book': [google('dm-sans/400Regular', 'DMSans_400Regular'), 400],
  'CentraNo2-Medium': [google('dm-sans/500Medium', 'DMSans_500Medium'), 500],
  'CentraNo2-Bold': [google('dm-sans/700Bold', 'DMSans_700Bold'), 700],
  'Gelica-Regular': [google('fraunces/400Regular', 'Fraunces_400Regular'), 400],
  'RobotoMono-Regular': [google('roboto-mono/400Regular', 'RobotoMono_400Regular'), 400],
  'lorix-icons': ['./packages/design-system/icons/lorix-icons.ttf', 400],
};
