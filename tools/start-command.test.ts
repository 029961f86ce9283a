/*
 * Runs the real development server on a temporary copy of the project that contains a made-up
 * password. The test waits for the server, asks for sources and settings over loopback, and checks
 * what comes back. Cleanup stops the server after the test.
 */
import { spawn } from 'node:child_process';
import { writeFileSync } from 'node:fs';
import { type AddressInfo, createServer } from 'node:net';
import { join, resolve } from 'node:path';
import { commandEnvironment } from './environment.mjs';
import { startCommand } from './start-command.mjs';
import { copyProject } from './test-project.ts';

async function findFreePort() {
  const server = createServer();
  // Port 0 lets the system choose a free port. The probe must close before the server can take it.
  await new Promise<void>((listening) => server.listen(0, listening));
  const { port } = server.address() as AddressInfo;
  await new Promise((closed) => server.close(closed));
  return port;
}

async function startServer(folder: string) {
  const port = await findFreePort();
  const [command, ...args] = startCommand(port) as [string, ...string[]];
  const { HOME, PATH } = process.env;
  const env = commandEnvironment({ HOME, PATH }, resolve('node_modules/.bin'));
  // Detached makes the server lead its own process group, so the negative pid below also ends the
  // processes it started.
  const server = spawn(command, args, { cwd: folder, env, stdio: 'ignore', detached: true });
  onTestFinished(async () => {
    const hasEnded = new Promise((ended) => server.once('close', ended));
    process.kill(-server.pid!);
    await hasEnded;
  });
  // Retries while the connection is refused. Any HTTP answer counts as ready.
  await vi.waitFor(() => fetch(`http://127.0.0.1:${port}/status`), { timeout: 120_000, interval: 200 });
  return port;
}

it('serves the sources to this machine only, and the settings to nobody', async () => {
  const folder = copyProject();
  writeFileSync(join(folder, '.env'), 'ZARVO_KEYSTORE_PASSWORD=secret\n');
  const port = await startServer(folder);
  const ask = async (path: string, body?: object) => {
    const init = body && { method: 'POST', body: JSON.stringify(body) };
    return (await fetch(`http://127.0.0.1:${port}${path}`, init)).text();
  };

  // Shows that this path does serve files, so the missing password below can't come from a wrong
  // address.
  expect(await ask('/[metro-project]/package.json')).toContain('"zarvo-weather"');
  const answers = [
    await ask('/[metro-project]/.env'),
    await ask('/.env.map?platform=web&dev=true'),
    await ask('/symbolicate', { stack: [{ file: '.env', lineNumber: 1, column: 0 }] }),
  ];
  expect(answers.filter((answer) => answer.includes('PASSWORD'))).toEqual([]);

  // On Linux this is the same machine too, but only a server that listens on every address answers.
  await expect(fetch(`http://127.0.0.2:${port}/status`)).rejects.toThrow('fetch failed');
});
