import { RootLayout } from '@/shell/root-layout';
import { startApplication } from '@/shell/start-up';

// Runs once per process: the router loads this module before its first render.
startApplication();

export default RootLayout;
export const unstable_settings = { anchor: 'index' };
