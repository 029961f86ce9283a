/*
 * Renders the page control inside a gesture root and checks the pages and sizes that it hands to
 * its callbacks. The scrub arithmetic is called directly, without simulating a drag.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { PageControlView, type PageControlProps } from './page-control';
import { scrubbedPage } from './visible-dots';

const renderControl = (props: Partial<PageControlProps>) =>
  render(
    <GestureHandlerRootView>
      <PageControlView
        numberOfPages={3}
        currentPage={0}
        pageIndicatorTintColor="grey"
        currentPageIndicatorTintColor="white"
        getAccessibilityLabel={(index, total) => `Page ${index} of ${total}`}
        {...props}
      />
    </GestureHandlerRootView>,
  );
/**
 * The query variant returns an empty list when nothing matches, which the test of the hidden
 * control relies on.
 */
const dots = () => screen.queryAllByRole('tab').map((dot) => dot.getAttribute('aria-label'));

it('reports the page of the dot that is pressed', () => {
  const onPageChange = vi.fn();
  renderControl({ onPageChange });
  fireEvent.click(screen.getByRole('tab', { name: 'Page 3 of 3' }));
  expect(onPageChange.mock.calls).toEqual([[{ page: 2 }]]);
});

// At 3 points per page the dots stay at their minimum of 17, so three fit in 60 and take 51.
// Centring on page 10 starts the range at 9, whose label is 10.
it('shows the dots around the current page when not all fit, and reports its size', () => {
  const onContentSizeChange = vi.fn();
  renderControl({ numberOfPages: 20, currentPage: 10, maxWidth: 60, onContentSizeChange });
  expect(dots()).toEqual(['Page 10 of 20', 'Page 11 of 20', 'Page 12 of 20']);
  expect(onContentSizeChange.mock.calls).toEqual([[{ width: 51, height: 44 }]]);
});

it.each([
  ['24 points per dot when there is room', {}, 72],
  ['a smaller width if all dots then fit', { maxWidth: 60 }, 60],
  ['more than the width that it was given for fewer pages', { width: 48 }, 72],
])('reports %s', (_, props, width) => {
  const onContentSizeChange = vi.fn();
  renderControl({ ...props, onContentSizeChange });
  expect(onContentSizeChange.mock.calls).toEqual([[{ width, height: 44 }]]);
});

it('can hide a single dot', () => {
  renderControl({ numberOfPages: 1, hidesForSinglePage: true });
  expect(dots()).toEqual([]);
});

// A drag of 26 points over dots 17 wide rounds 1.53 up to 2 pages; the long drags stop at the
// first and last page.
it.each([
  [0, 3],
  [26, 5],
  [-500, 0],
  [500, 9],
])('scrubbing %i points from page 3 selects page %i', (distance, page) => {
  expect(scrubbedPage(10, 3, distance, 17)).toBe(page);
});
