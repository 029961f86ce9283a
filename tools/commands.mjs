// Helpers for the npm scripts. They run on the system's Node, before any package is installed.

import { spawn, spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { commandEnvironment } from './environment.mjs';

export const root = fileURLToPath(new URL('..', import.meta.url));
const binaries = join(root, 'node_modules', '.bin');

/** Exits with an error message. */
export function fail(message) {
  console.error(message);
  process.exit(1);
}

// On Linux x64 the packages bring a newer Node, which runs everything else.
const neededNode = process.platform === 'linux' && process.arch === 'x64' ? '20.12' : '22.18';
if (process.versions.node.localeCompare(neededNode, 'en', { numeric: true }) < 0)
  fail(`This machine needs Node ${neededNode} or newer. It has ${process.versions.node}.`);

// Before any default is chosen, so that a setting in the file wins over it.
const settingsFile = join(root, '.env');
if (existsSync(settingsFile)) process.loadEnvFile(settingsFile);

const environment = commandEnvironment(process.env, binaries);

const running = new Set();

/**
 * Runs a program and resolves to its exit code and output. Without `quiet` the output is shown at once. No program gets
 * input, and one that would offer keys to press must not see a terminal: `offersKeys`.
 */
export function run(command, args, { quiet = false, offersKeys = false, env = {}, folder = root } = {}) {
  const hasColors = offersKeys && process.stdout.hasColors?.();
  return new Promise((resolve) => {
    const child = spawn(command, args, {
      cwd: folder,
      env: { ...environment, ...(hasColors && { FORCE_COLOR: '1' }), ...env },
      stdio: ['ignore', quiet || offersKeys ? 'pipe' : 'inherit', quiet ? 'pipe' : 'inherit'],
      // Its own process group, so that killing it also kills its children.
      detached: true,
    });
    running.add(child);
    if (!quiet) child.stdout?.pipe(process.stdout);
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
// SIGHUP: the terminal has been closed.
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => process.exit(1));

/** Compares with npm's own record of its last install. Optional packages depend on the machine. */
function hasPackages() {
  const record = join(root, 'node_modules', '.package-lock.json');
  if (!existsSync(record)) return false;
  const packagesOf = (file) => JSON.parse(readFileSync(file, 'utf8')).packages;
  const { '': _, ...needed } = packagesOf(join(root, 'package-lock.json'));
  const installed = packagesOf(record);
  return Object.entries(needed).every(([path, { integrity, optional }]) =>
    installed[path] ? installed[path].integrity === integrity : optional,
  );
}

/** Runs `npm ci` unless the packages of the lock file are installed. */
export function installPackages() {
  if (hasPackages()) return;

  console.log('Installing packages (about a minute) ...');
  const { status, stderr } = spawnSync(
    'npm',
    ['ci', '--include=dev', '--no-audit', '--no-fund', '--loglevel=error'],
    { cwd: root, stdio: ['ignore', 'inherit', 'pipe'], encoding: 'utf8' },
  );
  if (status !== 0) {
    const isOffline = /ENOTFOUND|ECONNREFUSED|EAI_AGAIN|ETIMEDOUT|ENETUNREACH|network/i.test(stderr);
    if (isOffline)
      fail('The packages could not be installed, because the package registry cannot be reached.');
    fail(`The packages could not be installed.\n${stderr}`);
  }
}
