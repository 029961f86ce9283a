export { PreferencesScreen as default } from '@/preferences/preferences-screen';
