/*
 * Checks how a link's target, its attribution, the saved places and the device's place together
 * decide the selected page. Intents come from the real URL parser, so a malformed target such as
 * `abc` reaches the selection as an absent one.
 */
import type { DeepLinkSource } from './parse/attribution';
import { parseDeepLinkUrl } from './parse/deep-link';
import { resolveDeepLinkSelection } from './selection';

type Case = [target: string, deviceAt: number | null, DeepLinkSource, DeepLinkSource | undefined, unknown];

it.each<Case>([
  ['current', null, 'deep-link', undefined, 'current'],
  ['abc', null, 'deep-link', undefined, 1],
  ['2', 2, 'deep-link', undefined, 2],
  ['2', 2, 'universal-link', 'share', 'current'],
  ['2', 2, 'universal-link', 'severe-notification', 2],
  ['9', 9, 'universal-link', undefined, 'current'],
  ['9', 2, 'universal-link', undefined, 'unsupported'],
  ['9', null, 'daily-notification', undefined, 'current'],
  ['9', 9, 'severe-notification', undefined, 'current'],
  ['9', 2, 'severe-notification', undefined, 1],
])('with 1 and 2 saved, target %s, device at %s, selected as %s from %s: %s', (...testCase) => {
  const [target, deviceAt, selectionSource, linkSource, expected] = testCase;
  // Without a link source of its own, a row uses the selection source for both, as the function
  // under test does by default.
  const attribution = { source: linkSource ?? selectionSource, selectionSource };
  const link = { intent: parseDeepLinkUrl(`zarvo-weather://${target}`), attribution };
  const saved = [{ woeid: 1 }, { woeid: 2 }];
  const selection = resolveDeepLinkSelection(link, saved, deviceAt);
  // Folds the result into one value: the woeid of a saved place, otherwise the kind.
  expect(selection.kind === 'saved' ? selection.woeid : selection.kind).toBe(expected);
});

it('falls back to the current location when nothing is saved', () => {
  const link = { intent: parseDeepLinkUrl('zarvo-weather://9'), attribution: { source: 'other' } } as const;
  expect(resolveDeepLinkSelection(link, [])).toEqual({ kind: 'current' });
});
