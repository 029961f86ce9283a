import type { Colors } from './colors';
import { recordsByPath } from './component-records';
import { buttons } from './records/buttons';
import { choices } from './records/choices';
import { fields } from './records/fields';
import { surfaces } from './records/surfaces';

/**
 * One style record for each component, axis, value, part and state, as "button/variant/primary/root/pressed".
 * A part's style is its size record merged with the variant's record for the current state.
 */
export const componentRecords = (colors: Colors) =>
  recordsByPath({ ...buttons(colors), ...choices(colors), ...fields(colors), ...surfaces(colors) });
