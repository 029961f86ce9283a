export type ShareCardType = 'today' | '5day';
export type ShareBackgroundKind = 'photo' | 'colour';
export type ShareBand = 'cold' | 'mild' | 'warm';
export type ShareUnit = 'imperial' | 'metric' | 'uk';
export type ShareEntryPoint = 'forecast_button' | 'screenshot';

/** Identifies one press of a share button in the link, the breadcrumbs and the analytics events. */
export type ShareId = string;
