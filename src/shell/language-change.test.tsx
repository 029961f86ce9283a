import { act, render, screen } from '@testing-library/react';
import { i18n } from '@/i18n/i18n';
import { RichText } from '@/i18n/rich-text';
import { useCurrentLanguage, useTranslation } from '@/i18n/use-translation';
import '@/i18n/set-up';
import { switchApplication } from '@packages/platform/testing';
import { useLanguageChangeDetection } from './language-change';

const languages = vi.spyOn(navigator, 'languages', 'get');

function setDeviceLanguages(...tags: string[]) {
  languages.mockReturnValue(tags);
  return act(async () => window.dispatchEvent(new Event('languagechange')));
}

const show = (state: 'hidden' | 'visible') => act(async () => switchApplication(state));

function Screen() {
  useLanguageChangeDetection();
  return <Texts />;
}

/** Has no props and no state: only the translation hooks can re-render it. */
function Texts() {
  const { t } = useTranslation();
  const language = useCurrentLanguage();
  return (
    <p>
      {language}: {t('forecast.retry')}
    </p>
  );
}

beforeEach(async () => {
  switchApplication('visible');
  languages.mockReturnValue(['en-US']);
  await i18n.changeLanguage('en-US');
});

it('switches to a new device language on the return to the foreground', async () => {
  render(<Screen />);
  expect(screen.getByText('en-US: Try again')).toBeTruthy();

  await show('hidden');
  await setDeviceLanguages('en-GB');
  expect(screen.getByText('en-US: Try again')).toBeTruthy();

  await show('visible');
  expect(screen.getByText('en-GB: Please try again')).toBeTruthy();

  await setDeviceLanguages('ja-JP');
  expect(screen.getByText('en-US: Try again')).toBeTruthy();
});

it('calls changeLanguage only for a different language, and retries after a failure', async () => {
  const change = vi.spyOn(i18n, 'changeLanguage');
  render(<Screen />);
  await show('hidden');
  await show('visible');
  expect(change).not.toHaveBeenCalled();

  change.mockRejectedValueOnce(new Error('out of memory'));
  await setDeviceLanguages('en-GB');
  expect(screen.getByText('en-US: Try again')).toBeTruthy();
  expect(window.phone?.log).toContainEqual(
    expect.objectContaining({
      call: 'logHandledError',
      detail: expect.objectContaining({ attributes: { operation: 'i18n.changeLanguage' } }),
    }),
  );
  await show('visible');
  expect(screen.getByText('en-GB: Please try again')).toBeTruthy();
});

it('renders the tagged span of a rich text in the given element, unescaped', () => {
  const control = 'Allow <all> & "always"';
  const { container } = render(
    <RichText
      textKey="widgetLocation.priming.instructionsNamedControl"
      values={{ control }}
      marked={<b />}
    />,
  );
  expect(container.textContent).toBe(`Next, choose ${control}.`);
  expect(container.querySelector('b')?.textContent).toBe(control);
});
