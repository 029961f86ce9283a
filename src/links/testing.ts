/*
 * Provides the link tests with an in-memory weather service behind a test GraphQL client, and a
 * helper that moves fake timers. The resolver reads the mutable `service` object on each call, so
 * a test changes a response by assigning to its fields and calls `reset` to restore them.
 */
import { GraphQLError } from 'graphql';
import { respondFrom, createTestClient } from '@/graphql/testing';

export const SITE = 'https://weather.zarvo.example';
export const pageOf = (woeid: number) => `${SITE}/weather/town-${woeid}`;

/** A weather service that knows every place, as `town-<woeid>`. Tests change `service` to vary its responses. */
export function createLinkService() {
  // `reset` copies these values back shallowly. Replace `alerts` or `place` in a test; changing
  // them in place would alter the defaults too.
  const defaults = { place: {} as object, alerts: [] as unknown[] | Error, deviceWoeid: 500, delayMs: 0 };
  const service = { ...defaults };

  async function zarvoWeatherData({ input }: { input: { woeid?: number; link?: string } }) {
    const { delayMs, deviceWoeid } = service;
    if (delayMs) await new Promise((resolve) => setTimeout(resolve, delayMs));
    // A link wins over a woeid, and the device's place is the last resort. `/weather/town-7` gives
    // 7; a link without a town number gives NaN and hence null.
    const woeid = input.link ? Number(/\/town-(\d+)/.exec(input.link)?.[1]) : (input.woeid ?? deviceWoeid);
    if (!woeid) return null;
    return {
      location: { woeid, name: `Town ${woeid}`, links: { zarvo: { url: pageOf(woeid) } }, ...service.place },
      alerts() {
        if (service.alerts instanceof Error) throw new GraphQLError(service.alerts.message);
        return { active: service.alerts };
      },
    };
  }

  const respond = respondFrom({ zarvoWeatherData });
  const { client, requests, respondWith } = createTestClient(respond);
  async function reset() {
    Object.assign(service, defaults);
    respondWith(respond);
    requests.length = 0;
    await client.clearStore();
  }
  const operations = () => requests.map(({ body }) => body.operationName);
  return { client, service, requests, operations, respondWith, reset };
}

/** Lets responses and zero-delay timers through under fake timers. */
export async function settle(ms = 0) {
  await vi.advanceTimersByTimeAsync(ms);
  // The clock moves five milliseconds beyond `ms`, so a timer due shortly after it fires as well.
  for (let turn = 0; turn < 5; turn++) await vi.advanceTimersByTimeAsync(1);
}
