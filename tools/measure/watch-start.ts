type Moment = {
  /** Since the navigation. */
  ms: number;
  /** The GraphQL requests sent so far. */
  requests: number;
};

type Start = {
  /** Today's card and the coming days show their weather. */
  atFirstCards?: Moment;
  /** The photo has loaded as well. */
  atFirstScreen?: Moment;
  tasks: { at: number; ms: number }[];
};

declare global {
  interface Window {
    start: Start;
  }
}

/** Runs in the page before any of its scripts, so it cannot use imports. */
export function watchStart() {
  const start: Start = { tasks: [] };
  window.start = start;

  let requests = 0;
  const send = window.fetch;
  window.fetch = (input, init) => {
    if (typeof input === 'string' && input.includes('/graphql')) requests += 1;
    return send(input, init);
  };

  new PerformanceObserver((entries) => {
    for (const { startTime, duration } of entries.getEntries())
      start.tasks.push({ at: startTime, ms: duration });
  }).observe({ type: 'longtask' });

  // The first match in the document belongs to the first page, which is the one in view.
  const find = (testId: string) => document.querySelector(`[data-testid="${testId}"]`);
  const hasCards = () =>
    find('coming-up-day-0') && /To(day|night)/.test(find('weather-sheet')?.textContent ?? '');
  function hasPhoto() {
    const photo = find('cover-photo-background')?.querySelector('img');
    return photo?.complete && photo.naturalWidth > 0;
  }

  const observer = new MutationObserver(check);
  function check() {
    if (!start.atFirstCards && !hasCards()) return;
    const now = { ms: performance.now(), requests };
    start.atFirstCards ??= now;
    if (!hasPhoto()) return;
    start.atFirstScreen = now;
    observer.disconnect();
    document.removeEventListener('load', check, true);
  }
  observer.observe(document, { childList: true, subtree: true });
  document.addEventListener('load', check, true);
}
