export { PreferencesLayout as default } from '@/preferences/preferences-layout';

export const unstable_settings = { anchor: 'index' };
