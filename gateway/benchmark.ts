import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { fileURLToPath } from 'node:url';

/** Measures the start-up time and the latency of each kind of query, cold and warm. Run it on an idle machine. */

const days = 'forecastTime dayText headlineText conditionIconName highTemperature { valueText }';
const hours = 'forecastTime timeText conditionIconName conditionText temperature { value valueText }';
const summary = 'headlineText descriptionText source';

const queries: Record<string, string> = {
  conditions: 'conditions { temperature { valueText } conditionText wind { displayText headlineText } }',
  days: `forecasts { daily { headlineText days { ${days} } } }`,
  hours: `forecasts { hourly(insertSunEvents: true) { days { forecastTime hours { ${hours} } } } }`,
  minutes: 'forecasts { minute { descriptionText intervals { precipitationIntensityValue } } }',
  summaries: `forecasts { daily { days { wind: summary(kind: WIND) { ${summary} } moon: summary(kind: MOON) { ${summary} } } } }`,
  air: 'airQuality { forecasts { hourly { days { dayStartTime hours { timeText reading { aqi { value } } pollutants { kind concentration { valueText } } } } } } }',
  pollen: 'pollen { forecasts { daily { days { types { levelText plants { levelText } } } } } }',
  alerts: 'alerts { titleText active { id titleText } }',
};

const FIRST_PLACE = 1001;
const PLACE_COUNT = 60;

const startedAt = performance.now();
const main = fileURLToPath(new URL('main.ts', import.meta.url));
const service = spawn(process.execPath, [main, '--port', '0'], { stdio: ['ignore', 'pipe', 'inherit'] });
process.once('exit', () => service.kill());
const [line] = (await once(service.stdout, 'data')) as [Buffer];
const url = /http\S+/.exec(String(line))![0];
console.log(`start: ${Math.round(performance.now() - startedAt)} ms\n`);

// Warms up `fetch`, whose first call would distort the first figure.
await fetch(`${url}/control`);

async function timeQuery(woeid: number, selection: string) {
  const query = `{ zarvoWeatherData(input: { woeid: ${woeid}, lang: "en-US", unit: METRIC }) { ${selection} } }`;
  const before = performance.now();
  const response = await fetch(`${url}/graphql`, { method: 'POST', body: JSON.stringify({ query }) });
  const { errors } = (await response.json()) as { errors?: unknown };
  if (errors) throw new Error(JSON.stringify(errors));
  return performance.now() - before;
}

const median = (times: readonly number[]) => times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)]!;
const formatMs = (milliseconds: number) => `${milliseconds.toFixed(1)} ms`.padStart(9);

console.log(`${' '.repeat(12)}     cold      warm     worst`);
let group = FIRST_PLACE;
for (const [name, selection] of Object.entries(queries)) {
  const cold: number[] = [];
  const warm: number[] = [];
  for (let woeid = group; woeid < group + PLACE_COUNT; woeid++) {
    cold.push(await timeQuery(woeid, selection));
    warm.push(await timeQuery(woeid, selection));
  }
  group += PLACE_COUNT;
  console.log(
    name.padEnd(12),
    formatMs(median(cold)),
    formatMs(median(warm)),
    formatMs(Math.max(...cold, ...warm)),
  );
}
process.exit();
