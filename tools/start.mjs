// npm start: the local weather service and the development server, side by side.

import { createServer } from 'node:net';
import { fail, installPackages, run } from './commands.mjs';
import { startCommand } from './start-command.mjs';

/**
 * The default applies only when the variable is unset. Text such as "abc" or "80.5" ends the start
 * with a message.
 */
function readPort(variable, localValue) {
  const text = process.env[variable] ?? localValue;
  const port = Number(text);
  if (!Number.isInteger(port) || port < 1 || port > 65535)
    fail(`${variable} must be a port number; it is "${text}".`);
  return port;
}

const gatewayPort = readPort('GATEWAY_PORT', 4100);
const appPort = readPort('PORT', 8081);

/**
 * Listens for a moment to test the port, and resolves once it is released again. The callback is a
 * plain function because it needs the server as `this`.
 */
async function expectFree(port, variable) {
  await new Promise((resolve) => {
    createServer()
      .once('error', () => fail(`Port ${port} is in use: end the other program or set ${variable}.`))
      .listen(port, function () {
        this.close(resolve);
      });
  });
}

installPackages();
await expectFree(gatewayPort, 'GATEWAY_PORT');
await expectFree(appPort, 'PORT');

/**
 * A URL from the environment redirects the application only; the local service starts regardless.
 */
const gatewayUrl = process.env.ZARVO_GATEWAY_URL ?? `http://localhost:${gatewayPort}/graphql`;
const generated = await run('npm', ['run', '--silent', 'generate'], { quiet: true });
if (generated.code !== 0) fail(generated.output);

console.log(`Application:     http://localhost:${appPort}`);
console.log(`Weather service: http://localhost:${gatewayPort}`);
console.log('The first page takes half a minute or more to appear. Ctrl+C stops both.\n');
const [command, ...args] = startCommand(appPort);
/**
 * Both are meant to run until stopped, so the first to end decides the exit code.
 */
const ended = await Promise.race([
  run('node', ['gateway/main.ts', '--port', String(gatewayPort)]),
  run(command, args, {
    offersKeys: true,
    // The versions are pinned: Expo's advice to update some would only mislead.
    env: { ZARVO_GATEWAY_URL: gatewayUrl, EXPO_NO_DEPENDENCY_VALIDATION: '1' },
  }),
]);
process.exit(ended.code);
