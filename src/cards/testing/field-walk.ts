import type { ReactElement } from 'react';
import { type CardOptions, renderCard } from './render-card';

type Path = (string | number)[];
type Spoiling = { operation: string; path: Path; value: unknown };

/** Long lists only take time. */
const LONGEST_LIST = 3;
/** In lists of days the first entry is today, which some cards leave out. */
const tried = (list: unknown[]) => Math.min(1, list.length - 1);

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null;

function shortenLists(value: unknown) {
  if (!isRecord(value)) return;
  if (Array.isArray(value)) value.length = Math.min(value.length, LONGEST_LIST);
  Object.values(value).forEach(shortenLists);
}

/** "RED", "VERY_HIGH" or "PartlyCloudy": what the application looks up rather than shows. */
const isName = (text: string) => /^[A-Z]\w+$/.test(text);

/** What the service may send in the place of a good value. */
function badValues(value: unknown): unknown[] {
  if (value === null) return [];
  if (typeof value === 'string') return isName(value) ? [null, '', 'Unheard_of'] : [null, ''];
  if (!Array.isArray(value) || value.length === 0) return [null];
  return [null, [], value.with(tried(value), null)];
}

/** Every field of an answer, each with its bad values. Of a list's entries, which are all alike, one is enough. */
function listSpoilings(operation: string, value: unknown, path: Path = []): Spoiling[] {
  if (Array.isArray(value)) return listSpoilings(operation, value[tried(value)], [...path, tried(value)]);
  if (!isRecord(value)) return [];
  return Object.entries(value)
    .filter(([name]) => name !== '__typename')
    .flatMap(([name, member]) => [
      ...badValues(member).map((bad) => ({ operation, path: [...path, name], value: bad })),
      ...listSpoilings(operation, member, [...path, name]),
    ]);
}

const read = (data: unknown, path: Path) => path.reduce<any>((member, name) => member[name], data);

/** All that a value holds, as it might stand in a text. */
const leavesOf = (value: unknown): string[] =>
  isRecord(value) ? Object.values(value).flatMap(leavesOf) : [String(value)];

const glyph = /\p{Co}/u;
/** A screen reader says these as a whole. */
const spokenAsOne = '[role=img], [role=button]';

/** Every text that the eye or a screen reader finds. */
const readTexts = (container: Element): string[] =>
  [...container.querySelectorAll('*')].flatMap((element) => {
    const isSpoken = !element.closest('[aria-hidden=true]') && !element.parentElement?.closest(spokenAsOne);
    return [
      element.childElementCount === 0 ? element.textContent : null,
      isSpoken ? element.getAttribute('aria-label') : null,
      isSpoken ? element.getAttribute('aria-valuetext') : null,
    ].filter((text) => text !== null && text !== '' && !glyph.test(text)) as string[];
  });

const unsoundText = /undefined|null|NaN|Infinity|Invalid Date|\[object|\{\{|^[a-z]\w*(\.\w+)+$/;

function without(texts: string[], others: string[]): string[] {
  const left = [...others];
  return texts.filter((text) => {
    const index = left.indexOf(text);
    if (index !== -1) left.splice(index, 1);
    return index === -1;
  });
}

function nameOf({ path, value }: Spoiling): string {
  const field = path.slice(1).filter((part) => typeof part === 'string');
  const said = Array.isArray(value) ? (value.length ? '[…, null]' : '[]') : JSON.stringify(value);
  return `${field.join('.') || 'all data'} = ${said}`;
}

type Drawing = { html: string; texts: string[] };

/** What is wrong with a card that differs from a good one in a single field of its answer. */
function compareTexts(before: Drawing, after: Drawing, field: unknown): string[] {
  // A measurement is a single value, although it is an object.
  const isSingleValue = !isRecord(field) || field.__typename === 'ZarvoWeatherMeasurement';
  if (after.texts.length === 0) return isSingleValue ? ['hides the card'] : [];
  const ownTexts = leavesOf(field).filter(Boolean);
  const lost = without(before.texts, after.texts);
  return [
    ...after.texts.filter((text) => unsoundText.test(text)).map((text) => `shows "${text}"`),
    ...lost.filter((text) => !ownTexts.some((own) => text.includes(own))).map((text) => `loses "${text}"`),
  ];
}

/**
 * Draws a card once for every field of its answers, with that field missing, empty or holding something unheard of,
 * and tells what goes wrong: the card breaks, disappears for want of a single value, shows what nobody should read,
 * or loses a text that has nothing to do with the field. Some texts do belong together: a test expects just those.
 */
export async function findFieldProblems(card: ReactElement, setting: CardOptions): Promise<string[]> {
  async function draw(change: NonNullable<CardOptions['change']>): Promise<Drawing> {
    const { container, unmount } = await renderCard(card, {
      ...setting,
      change(data, operation) {
        setting.change?.(data, operation);
        shortenLists(data);
        change(data, operation);
      },
    });
    const drawing = { html: container.innerHTML, texts: readTexts(container) };
    unmount();
    return drawing;
  }

  const answers = new Map<string, unknown>();
  const before = await draw((data, operation) => answers.set(operation, structuredClone(data)));
  if (before.texts.length === 0) throw new Error('The card shows nothing even with a complete answer');

  const mutes = (['warn', 'error'] as const).map((method) => vi.spyOn(console, method).mockReturnValue());
  const troubles = new Set<string>();
  /** Parts of the answers that the card has no eye for. */
  const unread: string[] = [];
  for (const spoiling of [...answers].flatMap(([operation, data]) => listSpoilings(operation, data))) {
    const { operation, path, value } = spoiling;
    const place = [operation, ...path].join('.');
    if (unread.some((part) => place.startsWith(`${part}.`))) continue;

    const spoil = (data: unknown, asked: string) => {
      if (asked === operation) read(data, path.slice(0, -1))[path.at(-1)!] = value;
    };
    try {
      const after = await draw(spoil);
      if (value === null && after.html === before.html) unread.push(place);
      for (const trouble of compareTexts(before, after, read(answers.get(operation), path)))
        troubles.add(`${nameOf(spoiling)} ${trouble}`);
    } catch (failure) {
      troubles.add(`${nameOf(spoiling)} breaks the card: ${(failure as Error).message}`);
    }
  }
  mutes.forEach((mute) => mute.mockRestore());
  return [...troubles];
}
