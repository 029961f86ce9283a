/** Loads fonts under their family names, for instance `{'Inter-Bold': require('./inter-bold.ttf')}`. */
export { loadAsync as loadFonts } from 'expo-font';
