import { act, fireEvent, screen } from '@testing-library/react';
import { stubLayout } from '@/core/testing';
import { GetPollenDocument } from '@/graphql/documents';
import { findFieldProblems, renderCard } from '@/testing';
import { ZAnalytics } from '@packages/analytics';
import { PollenCard } from '.';

vi.mock('expo-router', () => ({ default: { useRouter: () => ({}) } }));

const documents = [GetPollenDocument];
const logEvent = vi.fn<(event: { params: object }) => void>();
const getSelected = () => screen.getByRole('tab', { selected: true }).textContent;

beforeEach(() => {
  logEvent.mockClear();
  ZAnalytics.setLogger({ logEvent });
});

/** Each tab is 100 points wide. */
beforeEach(() => stubLayout(() => new DOMRect(0, 0, 300, 40)));

it('tolerates every missing field', async () => {
  // Without a forecast the empty state replaces the card's content.
  const problems = await findFieldProblems(<PollenCard />, { documents });
  expect(problems.filter((problem) => !problem.endsWith(' loses "Pollen"'))).toEqual([]);
});

it('selects a kind by its tab or ring, shows its plants and logs the tap', async () => {
  await renderCard(<PollenCard />, { documents });
  expect(getSelected()).toBe('Weed');
  fireEvent.click(screen.getByRole('tab', { name: 'Tree' }));
  expect(screen.getByRole('button', { name: /^Pollen, .*Birch, / })).toBeTruthy();
  fireEvent.click(screen.getByRole('button', { name: /^Grass pollen, / }));
  expect(getSelected()).toBe('Grass');
  expect(logEvent.mock.calls.map(([{ params }]) => params)).toMatchObject([
    { zEventDescription: 'tab_tap', zModuleName: 'pollen', zLinkText: 'tree', zLinkPosition: 2 },
    { zLinkText: 'grass', zLinkPosition: 3 },
  ]);
});

it('stacks the tabs in large text, with levels in their labels, and keeps the selection', async () => {
  await renderCard(<PollenCard />, { documents });
  fireEvent.click(screen.getByRole('tab', { name: 'Tree' }));
  act(() => window.phone?.change({ fontScale: 1.6 }));
  expect(screen.getByRole('tab', { selected: true }).getAttribute('aria-label')).toMatch(/^Tree pollen, /);
  expect(screen.queryByRole('button', { name: /^Tree pollen, / })).toBeNull();
  act(() => window.phone?.change({ fontScale: 1 }));
});

it.each([
  ['selects the nearest tab', 120, 'Tree'],
  ['stops at the last tab', 900, 'Grass'],
  ['snaps back after a short distance', 40, 'Weed'],
])('dragging the pill %s, and logs nothing', async (_, distance, kind) => {
  await renderCard(<PollenCard />, { documents });
  // Gesture Handler attaches the gesture in the next task.
  await act(() => new Promise((resolve) => setTimeout(resolve)));
  const toggle = screen.getByRole('tablist');
  const send = (type: string, clientX: number) =>
    act(async () => {
      const finger = { clientX, clientY: 20, pointerId: 1, pointerType: 'touch', button: 0, bubbles: true };
      toggle.dispatchEvent(new PointerEvent(type, finger));
    });
  await send('pointerdown', 50);
  for (const part of [0.25, 0.5, 0.75, 1]) await send('pointermove', 50 + distance * part);
  await send('pointerup', 50 + distance);
  expect(getSelected()).toBe(kind);
  expect(logEvent).not.toHaveBeenCalled();
});
