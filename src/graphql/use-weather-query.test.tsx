import { ApolloProvider } from '@apollo/client/react';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { UnitsPreferenceProvider } from '@/core/units';
import { i18n } from '@/i18n';
import '@/i18n/set-up';
import { GetCurrentConditionsDocument } from './documents';
import { respondFrom, createTestClient } from './testing';
import { useWeatherQuery } from './use-weather-query';

it('queries in the current language, again when it changes, and returns errors beside the data', async () => {
  // The units follow the region.
  vi.spyOn(navigator, 'languages', 'get').mockReturnValue(['en-CA']);
  const { client, requests } = createTestClient(
    respondFrom({
      zarvoWeatherData: {
        location: { name: 'Paris' },
        conditions: () => Promise.reject(new Error('broken')),
      },
    }),
  );
  const wrapper = ({ children }: { children: ReactNode }) => (
    <ApolloProvider client={client}>
      <UnitsPreferenceProvider>{children}</UnitsPreferenceProvider>
    </ApolloProvider>
  );
  const { result } = renderHook(
    () => useWeatherQuery(GetCurrentConditionsDocument, { variables: { woeid: 7 }, errorPolicy: 'none' }),
    { wrapper },
  );

  await waitFor(() => expect(result.current.error?.message).toBe('broken'));
  expect(result.current.data?.zarvoWeatherData?.location?.name).toBe('Paris');

  await act(() => i18n.changeLanguage('de-DE'));
  await waitFor(() => expect(requests).toHaveLength(2));
  expect(requests.map(({ body }) => body.variables)).toMatchObject([
    { woeid: 7, unit: 'METRIC', lang: 'en-US' },
    { woeid: 7, unit: 'METRIC', lang: 'de-DE' },
  ]);
});
