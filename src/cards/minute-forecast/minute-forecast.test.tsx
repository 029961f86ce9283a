import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { onTestFinished } from 'vitest';
import { GetMinuteForecastDocument } from '@/graphql/documents';
import { respondFrom } from '@/graphql/testing';
import { findFieldProblems, renderCard } from '@/testing';
import { ZAnalytics } from '@packages/analytics';
import { MinuteForecast } from '.';

const documents = [GetMinuteForecastDocument];
const getTitle = () => screen.getByRole('heading').textContent;
const getValue = () => screen.getByRole('slider').getAttribute('aria-valuetext');

it('tolerates every missing field', async () => {
  expect(await findFieldProblems(<MinuteForecast />, { documents })).toEqual([]);
});

it('shows and announces the selected interval, and logs one event when a touch ends', async () => {
  const logEvent = vi.fn<(event: { params: object }) => void>();
  ZAnalytics.setLogger({ logEvent });
  await renderCard(<MinuteForecast />, { documents });
  const chart = screen.getByRole('slider');
  expect([getTitle(), getValue()]).toEqual(['NEXT HOUR MINUTECAST®', 'Rain for the next hour.']);

  fireEvent.keyDown(chart, { key: 'ArrowLeft' });
  const last = getTitle();
  expect(getValue()).toBe(`${last}, Rain`);
  expect(screen.getAllByText(last)).toHaveLength(2);
  fireEvent.keyDown(chart, { key: 'ArrowRight' });
  expect(getTitle()).toBe(last);

  const finger = { pointerId: 1, pointerType: 'touch', button: 0, bubbles: true };
  for (const type of ['pointerdown', 'pointerup'])
    await act(async () => chart.dispatchEvent(new PointerEvent(type, finger)));
  expect(getTitle()).toBe('NEXT HOUR MINUTECAST®');
  expect(logEvent.mock.calls.map(([{ params }]) => params)).toMatchObject([
    { zEventDescription: 'drag_tap', zModuleName: 'minutecast', zLinkText: 'minutecast-drag' },
  ]);
});

it('disappears an hour after its response, also when later requests fail, and returns with a new one', async () => {
  const minute = 60_000;
  vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'] });
  onTestFinished(() => void vi.useRealTimers());
  const passMinutes = (minutes: number) => act(() => vi.advanceTimersByTimeAsync(minutes * minute));
  const { client, respond, respondWith } = await renderCard(<MinuteForecast />, { documents });
  const variables = { woeid: 1019, unit: 'METRIC', lang: 'en-US' } as const;
  const refetch = () =>
    act(() =>
      client
        .query({
          query: GetMinuteForecastDocument,
          variables,
          fetchPolicy: 'network-only',
          errorPolicy: 'all',
        })
        .then(({ error }) => Boolean(error)),
    );

  await passMinutes(30);
  respondWith(() => Response.error());
  expect(await refetch()).toBe(true);
  const broken = () => Promise.reject(new Error('broken'));
  respondWith(respondFrom({ zarvoWeatherData: { forecasts: { minute: broken } } }));
  expect(await refetch()).toBe(true);
  await passMinutes(29);
  expect(screen.queryByRole('slider')).not.toBeNull();
  await passMinutes(2);
  await waitFor(() => expect(screen.queryByRole('slider')).toBeNull());

  // Complete but for one text.
  respondWith(async (request) => {
    const response: any = await (await respond(request)).json();
    response.data.zarvoWeatherData.forecasts.minute.descriptionText = null;
    const path = ['zarvoWeatherData', 'forecasts', 'minute', 'descriptionText'];
    return Response.json({ ...response, errors: [{ message: 'broken', path }] });
  });
  expect(await refetch()).toBe(true);
  await screen.findByRole('slider');
});
