export { useWidgetLocationGrantWatcher } from './location-priming/grant-watcher';
export { useWidgetLocationPrimingTrigger } from './location-priming/trigger';
export { WidgetLocationPrimingProvider } from './location-priming/widget-location-priming';
export { useWidgetPromo, WidgetPromoProvider } from './promo/widget-promo';
export { useWidgetCountReporting } from './widget-count';
export { useWidgetSync } from './widget-sync';
