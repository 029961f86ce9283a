import { ZAnalytics } from '@analytics';

// oxlint-disable-next-line no-restricted-imports -- Test helpers only: the sheets read the same responses as the cards.
export { type CardOptions, findFieldProblems, renderCard } from '@/cards/testing';

type EventParams = Record<string, unknown>;

/** Collects the parameters of every analytics event from now on. */
export function recordEvents() {
  const events: EventParams[] = [];
  ZAnalytics.setLogger({ logEvent: ({ params }) => void events.push(params) });
  const taps = () =>
    events
      .filter(({ zLinkElement }) => zLinkElement)
      .map(({ zEventDescription, zLinkText }) => [zEventDescription, zLinkText].join(' '));
  return { events, taps };
}

/**
 * Shortens a field walk's report to the names of the fields whose absence takes other texts along, as a value does its
 * label. Every other trouble (a crash, "null" on screen) stays as it is, so no expected list of names can match it.
 */
export const linkedFieldsOf = (troubles: string[]): string[] => [
  ...new Set(
    troubles.map((trouble) => /([\w ]+) = (?:null|"\w*"|\[.*?\]) loses "/.exec(trouble)?.[1] ?? trouble),
  ),
];
