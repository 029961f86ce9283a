export { AssortedConditionsCard } from './assorted-conditions-card';
