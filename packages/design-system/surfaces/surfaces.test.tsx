/*
 * Renders badges, a card and a skeleton into a test DOM and checks their computed styles, so the
 * checks cover what reaches the elements and not just the props passed in. The expected colours
 * are strings in the exact form in which they arrive there, with spaces and a two-digit alpha.
 */
import { render, screen } from '@testing-library/react';
import { Badge } from './badge';
import { Card } from './card';
import { SkeletonBone, SkeletonGroup } from './skeleton';

const styleOf = (element: Element) => getComputedStyle(element);

// `toString` is a name that plain objects inherit, so that row covers a lookup that must not
// accept inherited properties as roles.
it.each([
  ['the colours of its role', { variant: 'positive' }, 'rgba(4, 59, 35, 1.00)', 'rgba(162, 242, 162, 1.00)'],
  [
    'the primary colours for an unknown role',
    { variant: 'toString' },
    'rgba(245, 248, 250, 1.00)',
    'rgba(8, 11, 15, 1.00)',
  ],
  [
    'raw colours over those of its role',
    { dangerouslySetBackgroundColor: '#ffcc00', dangerouslySetColor: '#111111' },
    'rgba(255, 204, 0, 1.00)',
    'rgba(17, 17, 17, 1.00)',
  ],
])('a badge has %s', (_, props, backgroundColor, color) => {
  const { container } = render(<Badge {...props}>Low</Badge>);
  expect(styleOf(container.firstElementChild!)).toMatchObject({ backgroundColor, maxWidth: '200px' });
  expect(styleOf(screen.getByText('Low')).color).toBe(color);
});

it('lets the caller change the corners and the colour of a card', () => {
  // Only one corner is overridden, so the next one must keep its 16px.
  const { container } = render(<Card backgroundColor="brand" style={{ borderTopLeftRadius: 4 }} />);
  expect(styleOf(container.firstElementChild!)).toMatchObject({
    backgroundColor: 'rgba(125, 46, 255, 1.00)',
    borderTopLeftRadius: '4px',
    borderTopRightRadius: '16px',
    overflowX: 'hidden',
  });
});

it('sizes a skeleton bone and hides it from screen readers', () => {
  const { container } = render(
    <SkeletonGroup>
      <SkeletonBone width={24} height="50%" />
    </SkeletonGroup>,
  );
  const bone = container.querySelector('[aria-hidden="true"]')!;
  expect(styleOf(bone)).toMatchObject({ width: '24px', height: '50%', borderTopLeftRadius: '8px' });
});
