export { ConditionDetailsScreen as default } from '@/detail-sheets/conditions/condition-details-screen';
