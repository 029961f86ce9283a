export { findFieldProblems } from './field-walk';
export { type CardOptions, renderCard } from './render-card';
