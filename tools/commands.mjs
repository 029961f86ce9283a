// Helpers for the npm scripts. They run on the system's Node, before any package is installed.

import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { commandEnvironment } from './environment.mjs';

export const root = fileURLToPath(new URL('..', import.meta.url));
const binaries = join(root, 'node_modules', '.bin');

// Before any default is chosen, so that a setting in the file wins over it.
const settingsFile = join(root, '.env');
if (existsSync(settingsFile)) process.loadEnvFile(settingsFile);

const environment = commandEnvironment(process.env, binaries);

/** Exits with an error message. */
export function fail(message) {
  console.error(message);
  process.exit(1);
}

const running = new Set();

/** Runs a program and resolves to its exit code and output. Without `quiet` the output is shown at once. */
export function run(command, args, { quiet = false, env = {}, folder = root } = {}) {
  return new Promise((resolve) => {
    const child = spawn(command, args, {
      cwd: folder,
      env: { ...environment, ...env },
      stdio: quiet ? ['ignore', 'pipe', 'pipe'] : ['ignore', 'inherit', 'inherit'],
      // Its own process group, so that killing it also kills its children.
      detached: true,
    });
    running.add(child);
    let output = '';
    let stdout = '';
    child.stdout?.on('data', (chunk) => {
      output += chunk;
      stdout += chunk;
    });
    child.stderr?.on('data', (chunk) => (output += chunk));
    const end = (code) => {
      running.delete(child);
      resolve({ code, output, stdout });
    };
    child.on('error', (error) => {
      output += error.message;
      end(1);
    });
    child.on('close', (code) => end(code ?? 1));
  });
}

export function killChildren() {
  for (const { pid } of running) {
    try {
      process.kill(-pid);
    } catch {
      // It has already exited.
    }
  }
}

process.on('exit', killChildren);
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit(1));

/** Runs `npm ci` when the lock file has changed since the last install. */
export function installPackages() {
  const lockHash = createHash('sha256')
    .update(readFileSync(join(root, 'package-lock.json')))
    .digest('hex');
  const stamp = join(root, 'node_modules', '.installed');
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === lockHash) return;

  console.log('Installing packages (about a minute) ...');
  const { status, stderr } = spawnSync('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], {
    cwd: root,
    stdio: ['ignore', 'inherit', 'pipe'],
    encoding: 'utf8',
  });
  if (status !== 0) {
    const isOffline = /ENOTFOUND|ECONNREFUSED|EAI_AGAIN|ETIMEDOUT|ENETUNREACH|network/i.test(stderr);
    if (isOffline)
      fail('The packages could not be installed, because the package registry cannot be reached.');
    fail(`The packages could not be installed.\n${stderr}`);
  }
  writeFileSync(stamp, lockHash);
}
