import { GraphQLError } from 'graphql';
import type { RequestContext } from './context.ts';

const OBSERVED_STEP_SECONDS = 300;
const FORECAST_STEP_SECONDS = 600;
const RANGE_SECONDS = 3600;

/** 64-bit integers are sent as strings. */
function parseSeconds(value: unknown) {
  const number = Number(value);
  if (!Number.isSafeInteger(number)) throw new GraphQLError(`"${String(value)}" is not a whole number`);
  return number;
}

/** Frames every five minutes for the past hour, and every ten for the next. */
export function radarTiles(
  { epochSeconds, origin }: RequestContext,
  { input }: { input: { timestampFrom: unknown; timestampTo: unknown } },
) {
  const referenceTime = epochSeconds - (epochSeconds % FORECAST_STEP_SECONDS);
  const from = Math.max(parseSeconds(input.timestampFrom), referenceTime - RANGE_SECONDS);
  const to = Math.min(parseSeconds(input.timestampTo), referenceTime + RANGE_SECONDS);
  const times: number[] = [];
  for (let time = Math.ceil(from / OBSERVED_STEP_SECONDS) * OBSERVED_STEP_SECONDS; time <= to;) {
    times.push(time);
    time += time < referenceTime ? OBSERVED_STEP_SECONDS : FORECAST_STEP_SECONDS;
  }
  return {
    coverage: { referenceTime: String(referenceTime) },
    // The schema allows null entries, so this list always has one.
    frames: [
      ...times.map((time) => ({
        timestamp: String(time),
        urlTemplate: `${origin}/radar/${time}/{z}/{x}/{y}.png`,
      })),
      null,
    ],
  };
}
