import { getPhoneSetup } from '../browser-phone';
import type { WidgetBridgeModule } from '../widget-bridge';
import { type Answers, createLoggingModule } from './logging-module';

declare module '../browser-phone' {
  interface PhoneSetup {
    /** What the widget bridge returns, by method. Without it there is no bridge. */
    widgets?: Answers<WidgetBridgeModule>;
  }
}

export const createWidgetBridgeStandIn = (): WidgetBridgeModule | null =>
  getPhoneSetup().widgets
    ? createLoggingModule<WidgetBridgeModule>('widget-bridge', () => getPhoneSetup().widgets ?? {})
    : null;
