import { gql } from '@apollo/client';
import { ApolloProvider, useQuery } from '@apollo/client/react';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { OutageContext, type OutageState } from '@/core/outage';
import { fullWindow } from '@/core/testing';
import '@/i18n/set-up';
import { respondFrom, createTestClient } from '@/graphql/testing';
import { KillSwitchOverlay } from './kill-switch-screen';
import { OutageToastOverlay } from './outage-toast-overlay';

const query = gql`
  query GetPlaceName {
    zarvoWeatherData {
      location {
        name
      }
    }
  }
`;

/** Cache-only, like the forecast's cards. */
function Card() {
  const { data } = useQuery<{ zarvoWeatherData: { location: { name: string } } }>(query, {
    fetchPolicy: 'cache-only',
  });
  return <p>{data?.zarvoWeatherData.location.name ?? 'nothing yet'}</p>;
}

function renderNotices(state: OutageState) {
  const service = createTestClient(() => Promise.reject(new Error('offline')));
  render(
    <SafeAreaProvider initialMetrics={fullWindow}>
      <ApolloProvider client={service.client}>
        <OutageContext value={state}>
          <KillSwitchOverlay>
            <Card />
            <OutageToastOverlay />
          </KillSwitchOverlay>
        </OutageContext>
      </ApolloProvider>
    </SafeAreaProvider>,
  );
  return service;
}

const press = (name: string) => act(async () => fireEvent.click(screen.getByRole('button', { name })));

it('refetches cache-only queries on "Try again", also after a failed retry', async () => {
  const { respondWith } = renderNotices('no-internet');
  expect(screen.getByText('No internet connection')).toBeTruthy();
  expect(screen.queryByRole('img')).toBeNull();
  await press('Try again');
  expect(screen.getByText('nothing yet')).toBeTruthy();

  respondWith(respondFrom({ zarvoWeatherData: { location: { name: 'Paris' } } }));
  await press('Try again');
  expect(await screen.findByText('Paris')).toBeTruthy();
});

it('opens the store listing, and reports a failure to open it', async () => {
  globalThis.phoneSetup = { faults: { 'system.openUrl': { error: 'no store' } } };
  renderNotices('kill-switch');
  expect(screen.queryByRole('button', { name: 'Try again' })).toBeNull();

  await press('Update now');
  expect(phone!.log.map(({ call }) => call)).toEqual(['openUrl', 'logHandledError']);
});
