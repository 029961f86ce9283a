import { act, render } from '@testing-library/react';
import { ForecastSheetSkeleton } from './forecast-sheet-skeleton';

const heightsIn = (part: Element) =>
  [...part.querySelectorAll('[aria-hidden]')].map((bone) => Number.parseFloat(getComputedStyle(bone).height));

it('has more day rows in two columns than in one', () => {
  const countRows = (layout: 'oneColumn' | 'twoColumn') => {
    const { container, unmount } = render(<ForecastSheetSkeleton layout={layout} />);
    const chevronAndIcon = heightsIn(container).filter((height) => height === 32);
    unmount();
    return chevronAndIcon.length;
  };
  expect([countRows('oneColumn'), countRows('twoColumn')]).toEqual([5, 7]);
});

it('follows the stacked pollen layout in large text', () => {
  const { getByTestId } = render(<ForecastSheetSkeleton layout="oneColumn" />);
  const pollen = getByTestId('forecast-sheet-skeleton-pollen');
  expect(heightsIn(pollen)).toEqual([16, 13.5, 54, 54, 54, 34, 14, 22, 14, 22]);
  act(() => window.phone?.change({ fontScale: 1.6 }));
  expect(heightsIn(pollen)).toEqual([16, 13.5, 142, 14, 22, 14, 22]);
});
