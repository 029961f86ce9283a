import { screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { ForecastLocationHeader } from './forecast-header';
import { renderOnPage } from './testing';

const header = (props: Partial<ComponentProps<typeof ForecastLocationHeader>> = {}) => (
  <ForecastLocationHeader
    pageWoeid={7}
    pageCoordinates={null}
    isCurrentLocation={false}
    fallbackLabel="Kiev"
    {...props}
  />
);

const renderHeader = (location: object, props?: Parameters<typeof header>[0]) =>
  renderOnPage(header(props), { weather: { location } });
const subtitle = () => screen.queryByTestId('header-subtitle')?.textContent ?? 'none';

it('shows the stored name until the conditions are cached, and focuses it once', async () => {
  vi.useFakeTimers({ now: Date.parse('2026-06-01T09:05Z'), toFake: ['Date'] });
  const { fetchConditions, requests } = renderHeader({
    name: 'Kyiv',
    contextLabel: 'Ukraine',
    timezoneId: 'Asia/Kolkata',
  });
  const name = screen.getByRole('heading', { name: 'Kiev' });
  expect(document.activeElement).toBe(name);
  expect(subtitle()).toBe('none');
  // The share button looks up the place's link. The conditions are read from the cache only.
  expect(requests.map(({ body }) => body.operationName)).toEqual(['GetLocationCondition']);

  name.blur();
  await fetchConditions();
  expect(name.textContent).toBe('Kyiv');
  expect(subtitle()).toMatch(/^Ukraine\s·\sLocal time: 2:35\sPM$/);
  expect(document.activeElement).not.toBe(name);
  vi.useRealTimers();
});

it('names the current location while its conditions fail', async () => {
  const current = { pageWoeid: null, pageCoordinates: { latitude: 35.7, longitude: 139.7 } };
  renderHeader({ name: 'Tokyo' }, { ...current, isCurrentLocation: true, fallbackLabel: undefined });
  expect(await screen.findByRole('heading', { name: 'Tokyo' })).toBeDefined();
});

it.each([
  ['no label', { timezoneId: 'UTC' }, /^Local time: \d/],
  ['an unknown time zone', { contextLabel: 'Ukraine', timezoneId: 'Nowhere/Land' }, /^Ukraine$/],
  ['neither', {}, /^none$/],
])('builds the subtitle of a place with %s', async (_, location, expected) => {
  const { fetchConditions } = renderHeader({ name: 'Kyiv', ...location });
  await fetchConditions();
  expect(subtitle()).toMatch(expected);
});

it('shows a skeleton during an outage, and nothing without a name', () => {
  const { queryByTestId, rerenderOnPage, setOutage, unmount } = renderHeader({});
  setOutage('service-error');
  expect(screen.queryByRole('heading')).toBeNull();
  expect(queryByTestId('header-content')).not.toBeNull();
  rerenderOnPage(header({ fallbackLabel: undefined }));
  expect(queryByTestId('header-content')).toBeNull();
  expect(queryByTestId('header-status-bar-scrim')).not.toBeNull();
  unmount();
});

it('does not take focus until the privacy notice is gone', () => {
  const { rerenderOnPage, unmount } = renderHeader({}, { privacyNoticeVisible: true });
  expect(document.activeElement).toBe(document.body);
  rerenderOnPage(header({ privacyNoticeVisible: false }));
  expect(document.activeElement).toBe(screen.getByRole('heading'));
  unmount();
});
