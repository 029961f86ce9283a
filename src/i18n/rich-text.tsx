import type { ReactElement } from 'react';
import { Trans } from 'react-i18next';
import type { TextKey, TextValues } from './texts';

type Props<Key extends TextKey> = {
  textKey: Key;
  values: TextValues<Key>;
  /** Wraps the span between "<0>" and "</0>". */
  marked: ReactElement;
};

/** A translated text with one tagged span. Render it inside a `Text`. */
export function RichText<Key extends TextKey>({ textKey, values, marked }: Props<Key>) {
  return <Trans i18nKey={textKey} values={values} components={[marked]} />;
}
