export { BrandPartnershipCard } from './brand-partnership-card';
export { BrandPartnershipDismissProvider } from './dismissal';
