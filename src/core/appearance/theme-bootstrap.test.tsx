const store = vi.hoisted(() => ({
  getItem: (_key: string): Promise<string | null> => Promise.resolve(null),
}));
vi.mock('@packages/platform/key-value-store', () => ({ getItem: (key: string) => store.getItem(key) }));

const savedKey = '@zarvo-weather/display-preference:v1';

/** Resets the modules, because the bootstrap runs once per process. */
async function startProcess(getItem: typeof store.getItem) {
  vi.resetModules();
  store.getItem = getItem;
  const { applyDisplayPreference, getRenderedThemeName } = await import('./display-preference');
  const { installDevThemeToggle } = await import('./theme-bootstrap');
  const { whenThemeReady } = await import('./theme-ready');
  let isReady = false;
  void whenThemeReady().then(() => (isReady = true));
  installDevThemeToggle();
  expect(getRenderedThemeName()).toBe('dark');
  return { applyDisplayPreference, outcome: () => [getRenderedThemeName(), isReady] };
}

const after = (ms: number) => vi.advanceTimersByTimeAsync(ms);

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it.each<[string, Record<string, string>, string]>([
  ['nothing is stored', {}, 'dark'],
  ['a choice is saved', { [savedKey]: 'light', 'dev.themeOverride:v2': 'dark' }, 'light'],
  ['a developer overrides it', { 'dev.themeOverride:v2': 'light' }, 'light'],
])('when %s', async (_, stored, theme) => {
  const { outcome } = await startProcess(async (key) => stored[key] ?? null);
  await after(0);
  expect(outcome()).toEqual([theme, true]);
});

it('stays dark when storage fails', async () => {
  const { outcome } = await startProcess(() => Promise.reject(new Error('disk error')));
  await after(0);
  expect(outcome()).toEqual(['dark', true]);
});

it('waits two seconds for slow storage, and ignores its late result', async () => {
  const { outcome } = await startProcess(() => new Promise((resolve) => setTimeout(resolve, 2500, 'light')));
  await after(1999);
  expect(outcome()).toEqual(['dark', false]);
  await after(1);
  expect(outcome()).toEqual(['dark', true]);
  await after(1000);
  expect(outcome()).toEqual(['dark', true]);
});

it('keeps a preference that was applied during the read', async () => {
  const { applyDisplayPreference, outcome } = await startProcess(
    () => new Promise((resolve) => setTimeout(resolve, 500, 'light')),
  );
  applyDisplayPreference('dark');
  await after(500);
  expect(outcome()).toEqual(['dark', true]);
});
