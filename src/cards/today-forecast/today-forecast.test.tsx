import { fireEvent, screen } from '@testing-library/react';
import { OutageContext, type OutageState } from '@/core/outage';
import { GetDailyForecastDocument } from '@/graphql/documents';
import { useLocationScreenWeatherQuery } from '@/pager/location-screen-context';
import { findFieldProblems, renderCard } from '@/testing';
import { TodayForecast } from '.';

const documents = [GetDailyForecastDocument];
const polarNight = { woeid: 1613, now: Date.UTC(2027, 0, 10, 11) / 1000 };
const Today = () => <TodayForecast {...useLocationScreenWeatherQuery(GetDailyForecastDocument)} />;

it('tolerates every missing field', async () => {
  expect(await findFieldProblems(<Today />, { documents })).toEqual([]);
});

it('has accessibility labels for its hours, temperatures and sun times', async () => {
  await renderCard(<Today />, { documents });
  const labels = screen.getAllByRole('img').map((part) => part.getAttribute('aria-label'));
  expect(labels).toEqual(
    expect.arrayContaining([
      expect.stringMatching(/^Low \d+ degrees, high \d+ degrees$/),
      expect.stringMatching(/^Sunrise at 6:\d\d AM$/),
      expect.stringMatching(/^Rain, \d+% chance of precipitation, \d+ degrees at 10 AM$/),
      expect.stringMatching(/^Sunset, at 7:5\d PM$/),
    ]),
  );
});

it.each(['no-internet', 'service-error'] as const)(
  'shows its skeleton during an outage: %s',
  async (outage) => {
    const card = (
      <OutageContext value={outage}>
        <Today />
      </OutageContext>
    );
    const { container } = await renderCard(card, { documents });
    expect(container.textContent).toBe('');
    expect(container.querySelectorAll('[aria-hidden]')).not.toHaveLength(0);
  },
);

const heading = () => screen.getByRole('heading').textContent;
const scrollStrip = (container: HTMLElement) =>
  fireEvent.scroll(container.querySelector('[tabindex="0"]')!, { target: { scrollLeft: 1900 } });

it('names tomorrow above its hours where the sun does not rise', async () => {
  const { container } = await renderCard(<Today />, { documents, ...polarNight });
  expect(heading()).not.toBe('Tomorrow');
  scrollStrip(container);
  expect(heading()).toBe('Tomorrow');
});

it('resets to today when the strip remounts after an outage', async () => {
  const during = (outage: OutageState) => (
    <OutageContext value={outage}>
      <Today />
    </OutageContext>
  );
  const { container, rerender } = await renderCard(during('none'), { documents });
  scrollStrip(container);
  expect(heading()).toBe('Tomorrow');

  rerender(during('no-internet'));
  rerender(during('none'));
  expect(heading()).toBe('Today');
});
