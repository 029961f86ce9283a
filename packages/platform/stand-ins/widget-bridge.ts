import { readPhoneState, writePhoneState } from '../browser-memory';
import { getPhoneSetup } from '../browser-phone';
import type { WidgetBridgeModule, WidgetSize } from '../widget-bridge';
import { type Results, createLoggingModule } from './logging-module';

declare module '../browser-phone' {
  interface PhoneSetup {
    /**
     * What the widget bridge returns, by method. Without it there is no bridge. Counts and placements that are
     * left out come from the widgets pinned so far; a pin request is accepted where `canPinWidgets` is true.
     */
    widgets?: Results<WidgetBridgeModule>;
  }
}

const placedWidgets = () => readPhoneState<WidgetSize[]>('widgets', []);

function getResults(): Results<WidgetBridgeModule> {
  const setup = getPhoneSetup().widgets;
  const placed = placedWidgets();
  const countsBySize: Record<string, number> = {};
  for (const size of placed) countsBySize[size] = (countsBySize[size] ?? 0) + 1;
  return {
    requestPinWidget: setup?.canPinWidgets,
    readPlacedWidgetCount: placed.length,
    readPlacedWidgetCountsBySize: countsBySize,
    // A new widget shows the current location.
    readCurrentLocationPlacements: placed,
    ...setup,
  };
}

export function createWidgetBridgeStandIn(): WidgetBridgeModule | null {
  if (!getPhoneSetup().widgets) return null;
  const bridge = createLoggingModule<WidgetBridgeModule>('widget-bridge', getResults);
  const requestPinWidget = async (size: WidgetSize) => {
    const isAccepted = await bridge.requestPinWidget(size);
    if (isAccepted) writePhoneState('widgets', [...placedWidgets(), size]);
    return isAccepted;
  };
  // The logging module is a proxy without own properties, so it is extended as a prototype rather than spread.
  return Object.setPrototypeOf({ requestPinWidget }, bridge) as WidgetBridgeModule;
}
