import { act, render } from '@testing-library/react';
import { StrictMode } from 'react';
import { switchApplication, nativeCalls } from '@packages/platform/testing';
import { isConsentPromptOpen } from './consent-prompts';
import { useConsentTrapCheck } from './consent-trap-check';

const launch = vi.hoisted(() => ({
  location: { isLoading: true },
  onboarding: { isHydrated: true, isComplete: true, completedInSession: false },
}));
vi.mock('@/core/location', () => ({ useLocation: () => launch.location }));
vi.mock('@/core/onboarding', () => ({ useOnboarding: () => launch.onboarding }));

function App() {
  useConsentTrapCheck();
  return null;
}
const tree = () => (
  <StrictMode>
    <App />
  </StrictMode>
);

const countChecks = () => nativeCalls('checkConsentTrap').length;

beforeEach(() => {
  phone!.log.length = 0;
  globalThis.phoneSetup = {};
  launch.location = { isLoading: false };
  launch.onboarding = { isHydrated: true, isComplete: true, completedInSession: false };
});

it('the launch check waits for the location, runs once, and marks its checkpoint even when it fails', async () => {
  phoneSetup!.faults = { 'privacy.checkConsentTrap': { error: 'no screen' } };
  launch.location = { isLoading: true };
  const view = render(tree());
  expect(countChecks()).toBe(0);

  launch.location = { isLoading: false };
  view.rerender(tree());
  expect(isConsentPromptOpen()).toBe(true);
  await vi.waitFor(() => expect(isConsentPromptOpen()).toBe(false));
  view.rerender(tree());

  await vi.waitFor(() =>
    expect(phone!.log).toMatchObject([
      { call: 'addBreadcrumb', detail: { text: expect.stringMatching(/^launch\.consent_trap_requested/) } },
      { call: 'checkConsentTrap' },
      {
        call: 'logHandledError',
        detail: { message: 'no screen', attributes: { feature: 'consent-trap', stage: 'cold_launch' } },
      },
      { call: 'addBreadcrumb', detail: { text: expect.stringMatching(/^launch\.consent_trap_resolved/) } },
    ]),
  );
});

it('skips the launch check after onboarding in this session, but checks on the next foreground', () => {
  launch.onboarding.completedInSession = true;
  render(tree());
  expect(countChecks()).toBe(0);
  act(() => switchApplication('hidden'));
  act(() => switchApplication('visible'));
  act(() => switchApplication('visible'));
  expect(countChecks()).toBe(1);
});

it('runs no check before onboarding is complete', () => {
  launch.onboarding.isComplete = false;
  render(tree());
  act(() => switchApplication('hidden'));
  act(() => switchApplication('visible'));
  expect(countChecks()).toBe(0);
});
