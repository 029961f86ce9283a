export { WidgetLocationPrimingScreen as default } from '@/widgets/location-priming/widget-location-priming-screen';
