import { ZAnalytics } from '@packages/analytics';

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
 * Reduces the result of `findFieldProblems` to the names of the fields whose absence also hides other text, such as
 * their label. Any other problem (a crash, "null" on screen) is kept verbatim, so it fails the comparison.
 */
export const linkedFieldsOf = (problems: string[]): string[] => [
  ...new Set(
    problems.map((problem) => /([\w ]+) = (?:null|"\w*"|\[.*?\]) loses "/.exec(problem)?.[1] ?? problem),
  ),
];
