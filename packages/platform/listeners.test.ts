/*
 * Checks that `emit` calls a shared listener once while its two subscriptions end separately.
 */
import { createListeners } from './listeners';

it('calls a listener once, until each of its subscribers has unsubscribed', () => {
  const { subscribe, emit } = createListeners<[number]>();
  const listener = vi.fn();
  const [first, second] = [subscribe(listener), subscribe(listener)];
  emit(1);
  first();
  // Repeating an unsubscribe must not use up the second subscription: 2 still arrives.
  first();
  emit(2);
  second();
  emit(3);
  expect(listener.mock.calls).toEqual([[1], [2]]);
});
