import { screen } from '@testing-library/react';
import { renderOnPage } from '../testing';
import { CurrentConditionsOverlay } from './current-conditions';

const conditions = {
  conditionIconName: 'Cloud',
  conditionText: 'Sunny',
  temperature: { valueText: '102' },
  feelsLike: { valueText: '-3' },
};

async function renderConditions(weather: object | null) {
  const page = renderOnPage(<CurrentConditionsOverlay maxHeight={300} />, { weather });
  const isLoading = () => page.queryByTestId('current-conditions-skeleton') !== null;
  expect(isLoading()).toBe(true);
  await page.fetchConditions();
  return { ...page, isLoading };
}

it('shows the conditions once they are cached, and a skeleton during an outage', async () => {
  const { container, isLoading, setOutage } = await renderConditions({ conditions });
  expect(container.textContent).toBe('Sunny102°VudaDude® -3°');
  setOutage('no-internet');
  expect(isLoading()).toBe(true);
  expect(container.textContent).toBe('');
  setOutage('kill-switch');
  expect(screen.getByText('102°')).toBeTruthy();
});

it.each([
  ['no conditions', null, ''],
  ['no temperatures', { ...conditions, temperature: null, feelsLike: { valueText: null } }, 'Sunny'],
  [
    'no condition text or icon',
    { ...conditions, conditionText: null, conditionIconName: null },
    '102°VudaDude® -3°',
  ],
])('shows the rest of a response with %s', async (_, partial, text) => {
  const { container, isLoading } = await renderConditions({ conditions: partial });
  expect(isLoading()).toBe(false);
  expect(container.textContent).toBe(text);
});
