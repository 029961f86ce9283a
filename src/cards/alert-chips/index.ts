export { AlertChipContainer } from './alert-chips';
