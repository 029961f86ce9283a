/*
 * Drives real popovers through their trigger and item buttons, and judges openness by whether the
 * item is in the tree. Content outlives the close by its exit animation, so each test that expects
 * a popover to disappear must run the fake clock forward first.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Button } from '../button/button';
import { Popover, type PopoverProps } from './popover';
import { PopoverContent } from './popover-content';
import { PopoverDismiss } from './popover-dismiss';
import { PopoverTrigger } from './popover-trigger';

/**
 * Both button names derive from `name`, so several popovers can share a screen and still be told
 * apart.
 */
const menu = (name: string, props: PopoverProps = {}, onPress?: () => void) => (
  <Popover {...props}>
    <PopoverTrigger render={<Button>{name}</Button>} />
    <PopoverContent accessibilityLabel={`${name} menu`}>
      <PopoverDismiss render={<Button onPress={onPress}>{`${name} item`}</Button>} />
    </PopoverContent>
  </Popover>
);
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
const isOpen = (name: string) => screen.queryByRole('button', { name: `${name} item` }) !== null;

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());
/**
 * Wrapped in `act` so that the state updates made by the timers are rendered before the next
 * assertion.
 */
const fadeOut = () =>
  act(() => {
    vi.advanceTimersByTime(200);
  });

it('opens one at a time', () => {
  const wind = { onOpen: vi.fn(), onClose: vi.fn(), onOpenChange: vi.fn() };
  render(
    <>
      {menu('Wind', { ...wind, defaultOpen: true })}
      {menu('Rain')}
    </>,
  );
  // Being open from the start is not a change, so `onOpen` stays silent.
  expect(wind.onOpen).not.toHaveBeenCalled();

  press('Rain');
  fadeOut();
  expect([isOpen('Wind'), isOpen('Rain')]).toEqual([false, true]);
  // Opening Rain closes Wind through its own state setter, so its owner hears exactly one `false`.
  expect(wind.onOpenChange.mock.calls).toEqual([[false]]);
  expect(wind.onClose).toHaveBeenCalledOnce();
});

it('keeps the default of a setting that is passed as undefined', () => {
  render(menu('Wind', { defaultOpen: true, placement: undefined, closeAccessibilityLabel: undefined }));
  expect(screen.queryAllByLabelText('Close popover')).not.toEqual([]);
});

it('runs the onPress of an item, then unmounts after the exit animation', () => {
  const onPress = vi.fn();
  render(menu('Wind', {}, onPress));
  press('Wind');
  press('Wind item');
  expect(onPress).toHaveBeenCalledOnce();
  // Still mounted here: the exit animation has not advanced yet.
  expect(isOpen('Wind')).toBe(true);
  fadeOut();
  expect(isOpen('Wind')).toBe(false);
});

it('calls onOpenChange and stays closed when controlled', () => {
  const onOpenChange = vi.fn();
  render(menu('Wind', { open: false, onOpenChange }));
  press('Wind');
  expect(onOpenChange.mock.calls).toEqual([[true]]);
  expect(isOpen('Wind')).toBe(false);
});
