export { BrandPartnershipCard } from './brand-partnership-card';
export { BrandPartnershipScreen } from './brand-partnership-screen';
export { BrandPartnershipDismissProvider } from './dismissal';
