import { config } from '@/core/config';
import { createContentGatewayClient } from './create-client';

/** The one client of the application. Its cache starts empty at every launch. */
export const contentGatewayClient = createContentGatewayClient(config.contentGatewayUrl);
export default contentGatewayClient;
