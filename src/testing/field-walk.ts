import type { ReactElement } from 'react';
import { type CardOptions, type ChangeResponse, renderCard } from './render-card';

type Path = (string | number)[];
type Mutation = { operation: string; path: Path; value: unknown };

/** Lists are cut short to keep the renders fast. */
const MAX_LIST_LENGTH = 3;
/** In lists of days the first entry is today, which some cards leave out. */
const sampleIndex = (list: unknown[]) => Math.min(1, list.length - 1);

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null;

function shortenLists(value: unknown) {
  if (!isRecord(value)) return;
  if (Array.isArray(value)) value.length = Math.min(value.length, MAX_LIST_LENGTH);
  Object.values(value).forEach(shortenLists);
}

/** An enum value or icon name such as "VERY_HIGH" or "PartlyCloudy": looked up rather than shown. */
const isIdentifier = (text: string) => /^[A-Z]\w+$/.test(text);

/** What the service may send instead of a valid value. */
function badValues(value: unknown): unknown[] {
  if (value === null) return [];
  if (typeof value === 'string') return isIdentifier(value) ? [null, '', 'Unknown_value'] : [null, ''];
  if (!Array.isArray(value) || value.length === 0) return [null];
  return [null, [], value.with(sampleIndex(value), null)];
}

/** Every field of a response with each of its bad values. One entry represents a list. */
function listMutations(operation: string, value: unknown, path: Path = []): Mutation[] {
  if (Array.isArray(value))
    return listMutations(operation, value[sampleIndex(value)], [...path, sampleIndex(value)]);
  if (!isRecord(value)) return [];
  return Object.entries(value)
    .filter(([name]) => name !== '__typename')
    .flatMap(([name, member]) => [
      ...badValues(member).map((bad) => ({ operation, path: [...path, name], value: bad })),
      ...listMutations(operation, member, [...path, name]),
    ]);
}

const read = (data: unknown, path: Path) => path.reduce<any>((member, name) => member[name], data);

const leavesOf = (value: unknown): string[] =>
  isRecord(value) ? Object.values(value).flatMap(leavesOf) : [String(value)];

const glyph = /\p{Co}/u;
/** A screen reader reads these as one element and skips their children. */
const singleElementRoles = '[role=img], [role=button]';

/** All visible texts and accessibility labels. */
const readTexts = (container: Element): string[] =>
  [...container.querySelectorAll('*')].flatMap((element) => {
    const isSpoken =
      !element.closest('[aria-hidden=true]') && !element.parentElement?.closest(singleElementRoles);
    return [
      element.childElementCount === 0 ? element.textContent : null,
      isSpoken ? element.getAttribute('aria-label') : null,
      isSpoken ? element.getAttribute('aria-valuetext') : null,
    ].filter((text) => text !== null && text !== '' && !glyph.test(text)) as string[];
  });

const brokenText = /undefined|null|NaN|Infinity|Invalid Date|\[object|\{\{|^[a-z]\w*(\.\w+)+$/;

function without(texts: string[], others: string[]): string[] {
  const left = [...others];
  return texts.filter((text) => {
    const index = left.indexOf(text);
    if (index !== -1) left.splice(index, 1);
    return index === -1;
  });
}

function nameOf({ path, value }: Mutation): string {
  const field = path.slice(1).filter((part) => typeof part === 'string');
  const shown = Array.isArray(value) ? (value.length ? '[…, null]' : '[]') : JSON.stringify(value);
  return `${field.join('.') || 'all data'} = ${shown}`;
}

type Snapshot = { html: string; texts: string[] };

/** Compares the renders before and after one field was mutated. */
function compareTexts(before: Snapshot, after: Snapshot, field: unknown): string[] {
  // A measurement is a single value, although it is an object.
  const isSingleValue = !isRecord(field) || field.__typename === 'ZarvoWeatherMeasurement';
  if (after.texts.length === 0) return isSingleValue ? ['hides the card'] : [];
  const ownTexts = leavesOf(field).filter(Boolean);
  const lost = without(before.texts, after.texts);
  return [
    ...after.texts.filter((text) => brokenText.test(text)).map((text) => `shows "${text}"`),
    ...lost.filter((text) => !ownTexts.some((own) => text.includes(own))).map((text) => `loses "${text}"`),
  ];
}

/**
 * Renders a card once per response field, with that field null, empty or unknown. Reports when the card throws,
 * disappears over a single value, shows text such as "undefined", or loses a text unrelated to the field. A test
 * lists the losses that are intended.
 */
export async function findFieldProblems(card: ReactElement, options: CardOptions): Promise<string[]> {
  async function renderWith(change: ChangeResponse): Promise<Snapshot> {
    const { container, unmount } = await renderCard(card, {
      ...options,
      change(data, operation) {
        options.change?.(data, operation);
        shortenLists(data);
        change(data, operation);
      },
    });
    const snapshot = { html: container.innerHTML, texts: readTexts(container) };
    unmount();
    return snapshot;
  }

  const responses = new Map<string, unknown>();
  const before = await renderWith((data, operation) => responses.set(operation, structuredClone(data)));
  if (before.texts.length === 0) throw new Error('The card shows nothing even with a complete response');

  const consoleSpies = (['warn', 'error'] as const).map((method) =>
    vi.spyOn(console, method).mockReturnValue(),
  );
  const problems = new Set<string>();
  /** Subtrees that the card does not read. */
  const unread: string[] = [];
  for (const mutation of [...responses].flatMap(([operation, data]) => listMutations(operation, data))) {
    const { operation, path, value } = mutation;
    const fieldPath = [operation, ...path].join('.');
    if (unread.some((part) => fieldPath.startsWith(`${part}.`))) continue;

    const mutate = (data: unknown, operationName: string) => {
      if (operationName === operation) read(data, path.slice(0, -1))[path.at(-1)!] = value;
    };
    try {
      const after = await renderWith(mutate);
      if (value === null && after.html === before.html) unread.push(fieldPath);
      for (const problem of compareTexts(before, after, read(responses.get(operation), path)))
        problems.add(`${nameOf(mutation)} ${problem}`);
    } catch (failure) {
      problems.add(`${nameOf(mutation)} breaks the card: ${(failure as Error).message}`);
    }
  }
  consoleSpies.forEach((spy) => spy.mockRestore());
  return [...problems];
}
