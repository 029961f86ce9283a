import type { Page } from '@playwright/test';

/** What a page has counted since it was opened. */
type PageCounters = {
  /** The Metro ids of the evaluated modules. */
  modules: number[];
  renders: number;
  /** The counts when the first weather text appeared. */
  atFirstText?: FirstText;
};

export type FirstText = {
  /** Since the navigation */
  ms: number;
  modules: number;
  renders: number;
  /** Transfer size, compressed */
  scriptBytes: number;
};

declare global {
  interface Window {
    seen: PageCounters;
  }
}

/**
 * An init script, so it must be self-contained. Counts modules through Metro's `__d`, and commits through React's
 * DevTools hook.
 */
export function watchPage() {
  const seen: PageCounters = { modules: [], renders: 0 };
  window.seen = seen;

  type Factory = (...args: unknown[]) => unknown;
  type Define = (factory: Factory, id: number, dependencies: number[]) => void;
  let define: Define;
  Object.defineProperty(window, '__d', {
    get: () => define,
    set(original: Define) {
      define = (factory, id, dependencies) => {
        const counted: Factory = (...args) => {
          seen.modules.push(id);
          return factory(...args);
        };
        original(counted, id, dependencies);
      };
    },
  });

  const hook = { supportsFiber: true, renderers: new Map(), inject: () => 1, onCommitFiberUnmount() {} };
  Object.assign(window, {
    __REACT_DEVTOOLS_GLOBAL_HOOK__: { ...hook, onCommitFiberRoot: () => (seen.renders += 1) },
  });

  const sumScriptBytes = () =>
    performance
      .getEntriesByType('resource')
      .filter((entry) => entry instanceof PerformanceResourceTiming && entry.name.endsWith('.js'))
      .reduce((sum, entry) => sum + (entry as PerformanceResourceTiming).encodedBodySize, 0);

  new MutationObserver((_, observer) => {
    if (!/\d°/.test(document.getElementById('root')?.textContent ?? '')) return;
    observer.disconnect();
    seen.atFirstText = {
      ms: performance.now(),
      modules: seen.modules.length,
      renders: seen.renders,
      scriptBytes: sumScriptBytes(),
    };
  }).observe(document, { childList: true, subtree: true, characterData: true });
}

const QUIET_MS = 1500;

/** Waits until React has not committed for a while, and returns the number of commits. */
export async function settle(page: Page): Promise<number> {
  await page.waitForLoadState('networkidle');
  return page.evaluate(async (quietMs) => {
    let renders = NaN;
    let quietSince = 0;
    do {
      if (renders !== window.seen.renders) [renders, quietSince] = [window.seen.renders, performance.now()];
      await new Promise((resolve) => setTimeout(resolve, 50));
    } while (renders !== window.seen.renders || performance.now() - quietSince < quietMs);
    return renders;
  }, QUIET_MS);
}
