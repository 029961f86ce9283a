import { existsSync } from 'node:fs';
import { enableCompileCache } from 'node:module';
import { join } from 'node:path';
import { parseArgs } from 'node:util';

const { values } = parseArgs({
  options: {
    port: { type: 'string', default: '4100' },
    host: { type: 'string' },
    web: { type: 'string' },
  },
});

if (values.web !== undefined && !existsSync(join(values.web, 'index.html'))) {
  console.error(`There is no built application in ${values.web}: run "npm run build" first.`);
  process.exit(1);
}

// Halves later start-ups. Must run before the server is imported.
enableCompileCache();
const { startGateway } = await import('./server.ts');
const { executeGraphQL } = await import('./graphql-endpoint.ts');

/** The first query of a process is several times slower than the next, so the service warms itself up. */
const warmUpQuery = `{ zarvoWeatherData(input: { woeid: 1001 }) {
  conditions { conditionText wind { headlineText } }
  forecasts { daily { headlineText days { headlineText } } hourly { days { hours { timeText } } } }
} }`;

try {
  const { url } = await startGateway({ port: Number(values.port), host: values.host, webRoot: values.web });
  await executeGraphQL(
    { query: warmUpQuery, operationName: undefined, variables: undefined },
    { epochSeconds: Math.floor(Date.now() / 1000), origin: url },
  );
  console.log(`The gateway is listening on ${url}`);
  const { prepareMaps } = await import('./pictures/prepare-maps.ts');
  prepareMaps().catch((error: unknown) => console.error('The maps could not be prepared:', error));
} catch (error) {
  const isTaken = (error as NodeJS.ErrnoException).code === 'EADDRINUSE';
  console.error(
    isTaken ? `Port ${values.port} is in use: choose another with --port.` : (error as Error).message,
  );
  process.exit(1);
}
