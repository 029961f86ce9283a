import { act, render } from '@testing-library/react';
import type { PrivacyBannerViewProps } from '@packages/platform/privacy-banner-view';
import { PrivacyBanner } from './privacy-banner';

const native = vi.hoisted(() => ({ view: {} as PrivacyBannerViewProps }));
vi.mock('@packages/platform/privacy-banner-view', () => ({
  PrivacyBannerView: (props: PrivacyBannerViewProps) => void (native.view = props),
}));

function renderBanner() {
  const calls: unknown[] = [];
  const { unmount } = render(
    <PrivacyBanner
      topInset={24}
      onVisibilityChange={(isVisible) => calls.push(isVisible)}
      onDismiss={() => calls.push('dismissed')}
    />,
  );
  return { calls, unmount };
}
const report = (...reports: [height: number, seq?: number][]) =>
  act(() => reports.forEach(([height, seq]) => native.view.onHeightChange({ height, seq })));

it.each<[string, Parameters<typeof report>, object]>([
  [
    'drops a late report',
    [
      [100, 1],
      [130, 3],
      [120, 2],
    ],
    { top: 24, height: 130 },
  ],
  ['drops a first report numbered 0', [[100, 0]], { top: 0, height: 0 }],
  ['takes any report without a number', [[100, 5], [80]], { top: 24, height: 80 }],
  ['treats a negative height as hidden', [[100], [-5]], { top: 0, height: 0 }],
])('%s', (_, reports, box) => {
  renderBanner();
  report(...reports);
  expect(native.view.style).toMatchObject(box);
});

it.each([
  ['onDismiss', [true, false, 'dismissed']],
  ['onUnavailable', [true, false]],
] as const)('reports each change of visibility once, up to %s', (event, expected) => {
  const { calls, unmount } = renderBanner();
  report([0], [120], [130]);
  act(() => native.view[event]());
  unmount();
  expect(calls).toEqual(expected);
});

it('counts as hidden once it unmounts', () => {
  const { calls, unmount } = renderBanner();
  report([120]);
  unmount();
  expect(calls).toEqual([true, false]);
});
