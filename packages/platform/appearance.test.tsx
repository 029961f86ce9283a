/*
 * Tests Android's color scheme code against a simulated phone whose main thread runs only on
 * demand. That exposes the time between a call and its effect, when the scheme read can differ
 * from the one on screen. The tests record the themes a user would see and compare the whole
 * sequence.
 */
import type { ColorScheme } from './appearance';
import { followColorScheme, overrideColorScheme } from './appearance.android';
import { switchApplication } from './testing';

/**
 * As in React Native: a scheme is applied on the main thread, after the call, and only a change is reported. What is read
 * stems from the last call or report.
 */
const android = vi.hoisted(() => {
  type Listener = (event: { colorScheme: ColorScheme }) => void;
  const listeners = new Set<Listener>();
  const phone = {
    device: 'light' as ColorScheme,
    shown: 'light' as ColorScheme,
    known: 'light' as ColorScheme,
    mainThread: [] as (() => void)[],
    // `splice(0)` empties the queue first, so a task added meanwhile waits for the next run.
    runMainThread: () => phone.mainThread.splice(0).forEach((task) => task()),
    Appearance: {
      getColorScheme: () => phone.known,
      setColorScheme(scheme: ColorScheme | 'auto') {
        // "auto" falls back to the scheme shown now, which may still be the one from before a
        // queued override.
        phone.known = scheme === 'auto' ? phone.shown : scheme;
        phone.mainThread.push(() => {
          const colorScheme = scheme === 'auto' ? phone.device : scheme;
          // No report follows when the scheme stays the same. Code that waits for one to forget
          // its override would wait forever.
          if (colorScheme === phone.shown) return;
          phone.shown = phone.known = colorScheme;
          for (const listener of listeners) listener({ colorScheme });
        });
      },
      addChangeListener(listener: Listener) {
        listeners.add(listener);
        return { remove: () => listeners.delete(listener) };
      },
    },
  };
  return phone;
});
vi.mock('react-native', () => ({ Appearance: android.Appearance }));

function start() {
  const themes: (ColorScheme | null)[] = [];
  const show = (scheme: ColorScheme | null) => {
    // Repeats are dropped, so the list holds only visible changes.
    if (scheme !== themes.at(-1)) themes.push(scheme);
  };
  const follow = () => {
    const stop = followColorScheme(show);
    onTestFinished(stop);
    return stop;
  };
  const override = (scheme: ColorScheme) => {
    overrideColorScheme(scheme);
    show(scheme);
  };
  return { themes, follow, override };
}

/** Android destroys the activity in the background, and creates it again in the device's scheme. */
function recreateActivity(scheme: ColorScheme) {
  // The scheme changes while hidden and without calling the listeners, so only the return to the
  // foreground can reveal it.
  switchApplication('hidden');
  android.device = android.shown = scheme;
  switchApplication('visible');
  android.runMainThread();
}

it('follows the device without going back to an override that Android has yet to apply and to lift', () => {
  const { themes, follow, override } = start();
  follow()();
  expect(themes).toEqual(['light']);

  // Override and follow are both queued before the main thread runs. At that point the phone reads
  // "light", yet "dark" must stay until the reports arrive: first dark, then light.
  override('dark');
  const stop = follow();
  android.runMainThread();
  expect(themes).toEqual(['light', 'dark', 'light']);
  stop();
  follow();
  expect(themes).toEqual(['light', 'dark', 'light']);

  recreateActivity('dark');
  expect(themes).toEqual(['light', 'dark', 'light', 'dark']);
});

it('follows the device after an override in its own scheme, until the next override', () => {
  recreateActivity('dark');
  const { themes, follow, override } = start();
  // Device and override are both dark, so the main thread reports nothing. Only the return to the
  // foreground clears the override, and light follows.
  override('dark');
  const stop = follow();
  android.runMainThread();
  recreateActivity('light');
  expect(themes).toEqual(['dark', 'light']);

  stop();
  // Nobody follows any more, so the last recreation must add no theme after "dark".
  override('dark');
  override('light');
  override('dark');
  android.runMainThread();
  recreateActivity('light');
  expect(themes).toEqual(['dark', 'light', 'dark', 'light', 'dark']);
});
