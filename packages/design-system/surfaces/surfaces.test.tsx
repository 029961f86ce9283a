import { render, screen } from '@testing-library/react';
import { Badge } from './badge';
import { Card } from './card';
import { SkeletonBone, SkeletonGroup } from './skeleton';

const lookOf = (element: Element) => getComputedStyle(element);

it.each([
  ['the colours of its role', { variant: 'positive' }, 'rgb(4, 59, 35)', 'rgb(162, 242, 162)'],
  ['a known look for an unknown role', { variant: 'toString' }, 'rgb(245, 248, 250)', 'rgb(8, 11, 15)'],
  [
    'raw colours over those of its role',
    { dangerouslySetBackgroundColor: '#ffcc00', dangerouslySetColor: '#111111' },
    '#ffcc00',
    '#111111',
  ],
])('a badge has %s', (_, props, ground, ink) => {
  const { container } = render(<Badge {...props}>Low</Badge>);
  expect(lookOf(container.firstElementChild!)).toMatchObject({ backgroundColor: ground, maxWidth: '200px' });
  expect(lookOf(screen.getByText('Low')).color).toBe(ink);
});

it('lets the caller change the corners and the colour of a card', () => {
  const { container } = render(<Card backgroundColor="brand" style={{ borderTopLeftRadius: 4 }} />);
  expect(lookOf(container.firstElementChild!)).toMatchObject({
    backgroundColor: 'rgb(125, 46, 255)',
    borderTopLeftRadius: '4px',
    borderTopRightRadius: '16px',
    overflow: 'hidden',
  });
});

it('shows what is loading to the eye only', () => {
  const { container } = render(
    <SkeletonGroup>
      <SkeletonBone width={24} height="50%" />
    </SkeletonGroup>,
  );
  const bone = container.querySelector('[aria-hidden="true"]')!;
  expect(lookOf(bone)).toMatchObject({ width: '24px', height: '50%', borderTopLeftRadius: '8px' });
});
