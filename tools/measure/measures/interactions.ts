// How the application responds once it has started, on a processor that is not slowed.

import type { Locator, Page } from '@playwright/test';
import { settle } from '../../../e2e/watch-page.ts';
import { seattle } from '../../../e2e/weather-service.ts';
import { type Measure, medians } from '../bench.ts';
import { inMilliseconds, inPercent } from '../rows.ts';
import { startToRest, withPhone } from '../start.ts';
import { forecastSwipes, measureFramesInTime, type Swipe } from '../use.ts';

/** An element of a screen that exists only with its data, not in its frame or skeleton. */
type Content = { selector: string; text?: string };
type Screen = { control: (page: Page) => Locator; content: Content };

const button = (name: string | RegExp) => (page: Page) =>
  page.getByRole('button', { name, exact: true }).first();

const screens = {
  preferences: { control: button('Settings'), content: { selector: '[aria-label="Preference options"]' } },
  share: { control: button('Share'), content: { selector: '[data-testid="share-card-today"]', text: '°' } },
  alert: { control: button(/ until /), content: { selector: 'body', text: 'Issued by' } },
  details: { control: button(/\bmph\b/), content: { selector: '[role="slider"][aria-label^="Hourly"]' } },
} satisfies Record<string, Screen>;

/** Runs in the page. Resolves with the time from the next touch to the first frame that has the content. */
function watchPress({ selector, text = '' }: Content) {
  const isShown = () => document.querySelector(selector)?.textContent.includes(text);
  if (isShown()) throw new Error(`${selector} is there before the press`);
  const elapsed = new Promise<number>((resolve, reject) => {
    setTimeout(() => reject(new Error(`${selector} did not follow the press`)), 15_000);
    function onTouch({ timeStamp }: Event) {
      const look = () => (isShown() ? resolve(performance.now() - timeStamp) : requestAnimationFrame(look));
      look();
    }
    addEventListener('pointerdown', onTouch, { once: true, capture: true });
  });
  // Wrapped, or Playwright would await it before the press.
  return { elapsed };
}

async function timePress(page: Page, { control, content }: Screen): Promise<number> {
  const watch = await page.evaluateHandle(watchPress, content);
  await control(page).tap();
  return watch.evaluate(({ elapsed }) => elapsed);
}

/** Each screen is opened for the first time since the launch, so loading its code counts. */
async function timePresses(page: Page) {
  await startToRest(page);
  const times: Record<string, number> = {};
  for (const [name, screen] of Object.entries(screens)) {
    // Focus brings a control into view, raising the sheet if it has to.
    await screen.control(page).focus();
    await settle(page);
    times[name] = await timePress(page, screen);
    // The router is still replacing its history entry when the content appears.
    await settle(page);
    await page.goBack();
    // A press while a screen still closes or the sheet still moves is lost.
    await settle(page);
  }
  return times;
}

export const presses: Measure = async ({ browser, application, rounds }) => {
  // Seattle has one alert, which opens without the list.
  const scenario = { ...application, places: [seattle] };
  const times = await medians(rounds, () => withPhone(browser, scenario, timePresses));
  return Object.entries(times).map(([name, value]) => ({
    name: `Press to content: ${name}`,
    value,
    aim: { limit: 300 },
    format: inMilliseconds,
  }));
};

async function measureCarouselFrames(page: Page) {
  await timePress(page, screens.share);
  await settle(page);
  const { y, height } = (await page.locator(screens.share.content.selector).boundingBox())!;
  const middle = y + height / 2;
  const forward: Swipe = [
    [320, middle],
    [100, middle],
  ];
  return measureFramesInTime(page, [forward, [forward[1], forward[0]]]);
}

export const frames: Measure = ({ browser, application }) =>
  withPhone(browser, application, async (page) => {
    await startToRest(page);
    return [
      { name: 'Frames in time: pages and sheet', value: await measureFramesInTime(page, forecastSwipes) },
      { name: 'Frames in time: share carousel', value: await measureCarouselFrames(page) },
    ].map((row) => ({ ...row, aim: { limit: 0.95, atLeast: true }, format: inPercent }));
  });
