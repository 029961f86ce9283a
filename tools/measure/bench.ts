import { type Browser, chromium } from '@playwright/test';
import { findBrowser } from '../browser.mjs';
import type { Row } from './rows.ts';

/** The folder of an export for Android, and the address of a gateway that serves the one for the browser. */
export type Build = { android: string; url: string };

export type Bench = { browser: Browser; application: Build; baseline: Build; rounds: number };
export type Measure = (bench: Bench) => Promise<Row[]> | Row[];

export const launchBrowser = (args: string[] = []) =>
  chromium.launch({ executablePath: findBrowser(), args });

function median(values: number[]): number {
  const sorted = values.toSorted((a, b) => a - b);
  return (sorted[(sorted.length - 1) >> 1]! + sorted[sorted.length >> 1]!) / 2;
}

/** The median of each figure. A round that takes both sides of a ratio exposes them to the same background load. */
export async function medians<Name extends string>(
  rounds: number,
  takeRound: () => Promise<Record<Name, number>>,
): Promise<Record<Name, number>> {
  const taken: Record<Name, number>[] = [];
  for (let round = 0; round < rounds; round++) taken.push(await takeRound());
  const names = Object.keys(taken[0]!) as Name[];
  const entries = names.map((name) => [name, median(taken.map((round) => round[name]))]);
  return Object.fromEntries(entries) as Record<Name, number>;
}
