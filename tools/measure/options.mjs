// The command line of npm run measure. Plain JavaScript: it is read before anything is installed.

import { parseArgs } from 'node:util';
import { fail } from '../commands.mjs';

/** The measures in the order of the table, each with the builds it needs. */
export const NEEDS = {
  start: ['web'],
  interpreted: ['web'],
  places: ['web'],
  counts: ['web'],
  sizes: ['android'],
  presses: ['web'],
  idle: ['web'],
  phone: ['phone'],
  turns: ['web'],
  memory: ['web'],
  frames: ['web'],
};

export const BUILDS = '.cache/measure';

export function readOptions() {
  const { values, positionals } = parseArgs({
    allowPositionals: true,
    options: { rounds: { type: 'string', default: '7' }, 'no-build': { type: 'boolean' } },
  });
  const all = Object.keys(NEEDS);
  const rounds = Number(values.rounds);
  if (!Number.isInteger(rounds) || rounds < 1 || positionals.some((name) => !all.includes(name)))
    fail(`npm run measure -- [${all.join(' ')}] [--rounds 7] [--no-build]`);
  const names = all.filter((name) => positionals.length === 0 || positionals.includes(name));
  return { names, rounds, shouldBuild: !values['no-build'] };
}
