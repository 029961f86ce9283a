import { config } from '@/core/config';
// `langLink` reads the current language, so i18next must be initialised before the first request.
import '@/i18n/set-up';
import { createContentGatewayClient } from './create-client';

/** The one client of the application. Its cache starts empty at every launch. */
export const contentGatewayClient = createContentGatewayClient(config.contentGatewayUrl);
