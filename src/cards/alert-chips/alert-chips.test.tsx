import { fireEvent, screen } from '@testing-library/react';
import { GetAlertsDocument } from '@/graphql/documents';
import { findFieldProblems, renderCard } from '@/testing';
import { ZAnalytics } from '@packages/analytics';
import { AlertChipContainer } from '.';

const push = vi.hoisted(() => vi.fn<(route: object) => void>());
vi.mock('expo-router', () => ({ default: { useRouter: () => ({ push }) } }));

const documents = [GetAlertsDocument];
const SEATTLE = 1149;
const NEW_ORLEANS = 1389;

it('tolerates every missing field', async () => {
  const problems = await findFieldProblems(<AlertChipContainer />, { documents, woeid: NEW_ORLEANS });
  expect(problems).toEqual([]);
});

it.each([
  [
    'the detail sheet for one alert',
    SEATTLE,
    { pathname: '/alert-detail', params: { woeid: SEATTLE, alertIndex: '0' } },
    { zModuleName: 'alert', zLinkElement: 'expand', zLinkText: 'orange-alert' },
  ],
  [
    'the list for several alerts',
    NEW_ORLEANS,
    { pathname: '/alert-list', params: { woeid: NEW_ORLEANS } },
    { zModuleName: 'alert_summary', zLinkElement: 'alert', zLinkText: 'red-alert' },
  ],
])('opens %s', async (_, woeid, route, event) => {
  const logEvent = vi.fn<(event: { params: object }) => void>();
  ZAnalytics.setLogger({ logEvent });
  await renderCard(<AlertChipContainer />, { documents, woeid });
  fireEvent.click(screen.getByRole('button'));
  expect(push.mock.lastCall).toEqual([route]);
  expect(logEvent.mock.lastCall![0].params).toMatchObject({ zEventDescription: 'alert_tap', ...event });
});

it('renders nothing without alerts', async () => {
  const { container } = await renderCard(<AlertChipContainer />, { documents, weather: 'clear' });
  expect(container.textContent).toBe('');
});
