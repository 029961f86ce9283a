import type { ReactElement } from 'react';
import { type CardSetting, renderCard } from './render-card';

type Path = (string | number)[];

/** In lists of days the first entry is today, which some cards leave out. */
const middleOf = (list: unknown[]) => Math.min(1, list.length - 1);

/** Every field of an answer once. Of a list's entries, which have the same fields, one is enough. */
function listFields(value: unknown, path: Path = []): Path[] {
  if (Array.isArray(value)) return listFields(value[middleOf(value)], [...path, middleOf(value)]);
  if (typeof value !== 'object' || value === null) return [];
  return Object.entries(value)
    .filter(([name]) => name !== '__typename')
    .flatMap(([name, member]) => [[...path, name], ...listFields(member, [...path, name])]);
}

/** What a service may send in the place of a good value. */
function spoil(value: unknown): unknown[] {
  if (typeof value === 'string') return [null, '', 'Unheard-of'];
  if (Array.isArray(value)) return [null, [], value.with(middleOf(value), null)];
  return value === null ? [] : [null];
}

const read = (value: any, path: Path): unknown => path.reduce((member, name) => member?.[name], value);

function replace(value: any, [name, ...path]: Path, member: unknown): any {
  if (name === undefined) return member;
  const changed = replace(value[name], path, member);
  return Array.isArray(value) ? value.with(Number(name), changed) : { ...value, [name]: changed };
}

/** All that a value holds, as it might stand in a text. */
const leavesOf = (value: unknown): string[] =>
  typeof value === 'object' && value !== null ? Object.values(value).flatMap(leavesOf) : [String(value)];

/** Every text that the eye or a screen reader finds. */
const readTexts = (container: Element): string[] =>
  [...container.querySelectorAll('*')]
    .flatMap((element) => [
      element.childElementCount === 0 ? element.textContent : null,
      element.getAttribute('aria-label'),
      element.getAttribute('aria-valuetext'),
    ])
    .filter((text) => text !== null)
    .filter(Boolean);

const unsound = /undefined|null|NaN|Infinity|Invalid Date|\[object|\{\{|^[a-z]\w*(\.\w+)+$/;

function without(texts: string[], others: string[]): string[] {
  const left = [...others];
  return texts.filter((text) => {
    const index = left.indexOf(text);
    if (index !== -1) left.splice(index, 1);
    return index === -1;
  });
}

/**
 * Draws a card once for every field of its answer, with that field missing, empty or holding something unheard of,
 * and tells what goes wrong: the card breaks, shows what nobody should read, or loses a text that has nothing to do
 * with the field. Some texts do belong together; a test then expects exactly those.
 */
export async function findFieldTroubles(card: ReactElement, setting: CardSetting): Promise<string[]> {
  const answers: object[] = [];
  const complete = await renderCard(card, {
    ...setting,
    change: (answer) => {
      answers.push(answer);
      return answer;
    },
  });
  const before = readTexts(complete.container);
  complete.unmount();
  if (before.length === 0) throw new Error('The card shows nothing even with a complete answer');

  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const error = vi.spyOn(console, 'error').mockReturnValue();
  const troubles: string[] = [];
  for (const [index, complete] of answers.entries())
    for (const path of listFields(complete))
      for (const value of spoil(read(complete, path))) {
        const name = `${path.slice(2).filter((part) => typeof part === 'string').join('.') || 'all'} = ${Array.isArray(value) ? `[${value.length}]` : value}`;
        let count = 0;
        const change = (answer: object) => (count++ === index ? replace(answer, path, value) : answer);
        try {
          const { container, unmount } = await renderCard(card, { ...setting, change });
          const texts = readTexts(container);
          unmount();
          const known = leavesOf(read(complete, path)).filter(Boolean);
          const lost = without(before, texts).filter((text) => !known.some((leaf) => text.includes(leaf)));
          troubles.push(
            ...texts.filter((text) => unsound.test(text)).map((text) => `${name} shows "${text}"`),
            ...new Set(lost.map((text) => `${name} loses "${text}"`)),
          );
        } catch (failure) {
          troubles.push(`${name} breaks the card: ${(failure as Error).message}`);
        }
      }
  warn.mockRestore();
  error.mockRestore();
  return troubles;
}
