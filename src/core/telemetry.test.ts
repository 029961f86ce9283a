/*
 * Checks that a thrown value that is no `Error` is still reported with a message, even where
 * `String()` throws.
 */
import { nativeCalls } from '@packages/platform/testing';
import { logHandledError } from './telemetry';

it.each([
  ['a text', 'no disk', 'no disk'],
  ['an object without a prototype', Object.create(null), '[object Object]'],
])('reports %s as an error', (_, thrown, message) => {
  logHandledError(thrown);
  expect(nativeCalls('logHandledError').at(-1)).toMatchObject({ message });
});
