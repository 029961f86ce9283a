import { act, fireEvent, render, screen } from '@testing-library/react';
import { router } from 'expo-router';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { FeatureProvider } from '@/core/features';
import { stubStore } from '@/core/storage/testing';
import { fullWindow } from '@/core/testing';
import {
  GetAlertsDocument,
  GetCurrentConditionsDocument,
  GetDailyForecastDocument,
} from '@/graphql/documents';
import { i18n } from '@/i18n';
import { type CardOptions, findFieldProblems, renderCard } from '@/testing';
import { fetchAndActivate } from '@packages/platform/remote-config';
import { nativeCalls } from '@packages/platform/testing';
import { BrandPartnershipCard, BrandPartnershipDismissProvider } from '.';
import { BrandPartnershipScreen } from './brand-partnership-screen';
import { SummerReport } from './summer-report';

const documents = [GetDailyForecastDocument, GetCurrentConditionsDocument, GetAlertsDocument];
const storageKey = '@zarvo-weather/brand-partnership:v1';
const dismissedRecord = '{"version":1,"dismissed":true}';
/** With one alert. */
const seattle = 1149;
/** With a red alert among others. */
const newOrleans = 1389;

const loggedTaps = () =>
  nativeCalls('logEvent').map(({ params }) => [params.zModuleName, params.zLinkElement, params.zLinkText]);
const settle = () => act(() => new Promise((resolve) => setTimeout(resolve, 20)));

let store: ReturnType<typeof stubStore>;
const setRemoteValues = (values: object) => vi.stubGlobal('fetch', async () => Response.json(values));

beforeEach(() => {
  phone!.log.length = 0;
  store = stubStore();
  setRemoteValues({ showBrandPartnershipModule: true });
});

async function openPages(options: Partial<CardOptions> = {}) {
  const twoPages = (
    <FeatureProvider>
      <BrandPartnershipDismissProvider>
        <BrandPartnershipCard />
        <BrandPartnershipCard />
      </BrandPartnershipDismissProvider>
    </FeatureProvider>
  );
  await act(() => renderCard(twoPages, { documents, ...options }));
  await settle();
  return screen.queryAllByTestId('brand-partnership-card');
}

describe('the campaign card', () => {
  it('labels itself with the quip, and logs and opens its sheet on a press', async () => {
    const push = vi.spyOn(router, 'push').mockReturnValue();
    const [card] = await openPages();
    expect(card!.getAttribute('aria-label')).toMatch(/SUMMER REPORT\. .+ Orlo Vantis$/);
    fireEvent.click(card!);
    await settle();
    expect(push).toHaveBeenCalledExactlyOnceWith('/brand-partnership');
    expect(loggedTaps()).toEqual([['marketing', 'expand', 'orlo-vantis']]);
  });

  it('disappears from all pages when it is dismissed, even if the write fails', async () => {
    await openPages();
    store.failWrites();
    fireEvent.click(screen.getAllByRole('button', { name: 'Dismiss' })[0]!);
    expect(screen.queryAllByTestId('brand-partnership-card')).toEqual([]);
    await settle();
    expect(nativeCalls('logHandledError')).toEqual([
      { message: 'disk error', attributes: { feature: 'brand-partnership', stage: 'dismiss' } },
    ]);
    expect(loggedTaps()).toEqual([['marketing', 'close', 'next']]);
  });

  it('stays hidden after a restart once dismissed', async () => {
    await openPages();
    fireEvent.click(screen.getAllByRole('button', { name: 'Dismiss' })[0]!);
    await settle();
    expect(store.texts.get(storageKey)).toBe(dismissedRecord);
    expect(await openPages()).toEqual([]);
  });

  it.each([
    ['with the flag off', () => setRemoteValues({}), {}],
    ['in en-GB', () => i18n.changeLanguage('en-GB'), {}],
    ['under a red alert', () => {}, { woeid: newOrleans }],
  ])('does not show %s', async (_, prepare, options) => {
    await prepare();
    expect(await openPages(options)).toEqual([]);
    await act(() => i18n.changeLanguage('en-US'));
  });

  it('ignores a stored record of another version', async () => {
    store.texts.set(storageKey, dismissedRecord.replace('1', '2'));
    expect(await openPages()).toHaveLength(2);
  });

  it('tolerates every missing field', async () => {
    const report = (
      <BrandPartnershipDismissProvider>
        <SummerReport />
      </BrandPartnershipDismissProvider>
    );
    expect(await findFieldProblems(report, { documents, woeid: seattle })).toEqual([]);
  });
});

it.each([
  [
    'the remote config URL',
    { brandPartnershipUrl: 'https://partner.example/orlo' },
    /^https:\/\/partner\.example/,
  ],
  ['the fallback URL', {}, /^https:\/\/social\.example\.com\//],
  [
    'the fallback URL instead of a javascript: URL',
    { brandPartnershipUrl: 'javascript:alert(1)//https://' },
    /^https:\/\/social\.example\.com\//,
  ],
])('the sheet opens %s, and survives a failure to open it', async (_, values, address) => {
  setRemoteValues(values);
  await fetchAndActivate();
  globalThis.phoneSetup = { faults: { 'system.openUrl': { error: 'no browser' } } };
  render(
    <SafeAreaProvider initialMetrics={fullWindow}>
      <BrandPartnershipScreen />
    </SafeAreaProvider>,
  );
  fireEvent.click(screen.getByRole('button', { name: /Instagram/ }));
  await settle();
  expect(nativeCalls('openUrl')).toEqual([{ url: expect.stringMatching(address) }]);
  expect(loggedTaps()).toEqual([['marketing', 'link', 'Zarvo x Orlo on Instagram']]);

  const dismissAll = vi.spyOn(router, 'dismissAll').mockReturnValue();
  fireEvent.click(screen.getByRole('button', { name: 'Close' }));
  expect(dismissAll).toHaveBeenCalledOnce();
});
