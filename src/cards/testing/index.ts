export { findFieldTroubles } from './field-walk';
export { type CardSetting, renderCard } from './render-card';
