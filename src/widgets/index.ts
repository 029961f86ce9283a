export { useWidgetPromo, WidgetPromoProvider } from './promo/widget-promo';
