import { act, fireEvent, screen } from '@testing-library/react';
import { renderCard } from '@/testing';
import { AirQualityCard } from '../air-quality';
import { LegacyAirQualityCard } from '../air-quality/legacy-air-quality-card';
import { PollenCard } from '../pollen';

vi.mock('expo-router', () => ({ default: { useRouter: () => ({}) } }));

it.each([
  ['US EPA air quality', AirQualityCard, 'Air quality could not load.', /^US EPA/],
  ['universal air quality', LegacyAirQualityCard, 'Air quality could not load.', /\/100$/],
  ['pollen', PollenCard, 'Pollen forecast could not load.', 'Weed'],
])('replaces %s after a failure, until a retry succeeds', async (_, Card, message, content) => {
  let isDown = true;
  const { client, container } = await renderCard(<Card />, {
    documents: [],
    change() {
      if (isDown) throw new Error('The service is down');
    },
  });
  expect(container.textContent).toBe('');

  // A cache-only query sees a failure only through a refetch, such as the outage toast's.
  await act(() => Promise.all([...client.getObservableQueries('active')].map((query) => query.refetch())));
  expect(screen.getByText(message)).toBeTruthy();
  const retry = () => act(async () => fireEvent.click(screen.getByRole('button', { name: 'Try again' })));
  await retry();
  await screen.findByText(message);
  isDown = false;
  await retry();
  await screen.findByText(content);
});
