import { config } from '@/core/config';
// Every request says the language of the user, so it must be known before the first one.
import '@/i18n/set-up';
import { createContentGatewayClient } from './create-client';

/** The one client of the application. Its cache starts empty at every launch. */
export const contentGatewayClient = createContentGatewayClient(config.contentGatewayUrl);
