import { ZAnalytics } from '@analytics';

// oxlint-disable-next-line no-restricted-imports -- Test helpers only: the sheets read the same responses as the cards.
export { type CardSetting, findFieldTroubles, renderCard } from '@/cards/testing';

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
