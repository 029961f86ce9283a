import { getPhoneSetup } from '../browser-phone';
import type { ScreenCornersModule } from '../screen-corners';

declare module '../browser-phone' {
  interface PhoneSetup {
    screenCornerRadius?: number;
  }
}

export const createScreenCornersStandIn = (): ScreenCornersModule => ({
  getRadius: () => getPhoneSetup().screenCornerRadius ?? 0,
});
