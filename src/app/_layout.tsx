import { RootLayout } from '@/shell/root-layout';
import { startApplication } from '@/shell/start-up';

// Once for each process: the router loads this module before it draws anything.
startApplication();

export default RootLayout;
export const unstable_settings = { anchor: 'index' };
