export { BrandPartnershipScreen as default } from '@/cards/brand-partnership/brand-partnership-screen';
