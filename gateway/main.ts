import { parseArgs } from 'node:util';
import { startGateway } from './server.ts';

const { values } = parseArgs({
  options: {
    port: { type: 'string', default: '4100' },
    host: { type: 'string' },
    web: { type: 'string' },
  },
});

try {
  const port = Number(values.port);
  const { url } = await startGateway({ port, host: values.host, webRoot: values.web });
  console.log(`The weather service answers at ${url}`);
} catch (error) {
  const isTaken = (error as NodeJS.ErrnoException).code === 'EADDRINUSE';
  console.error(isTaken ? `Port ${values.port} is in use: choose another with --port.` : error);
  process.exit(1);
}
