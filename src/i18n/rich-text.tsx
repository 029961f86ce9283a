import type { ReactElement } from 'react';
import { Trans } from 'react-i18next';
import type { TextKey, TextValues } from './texts';

type Props<Key extends TextKey> = {
  textKey: Key;
  values: TextValues<Key>;
  /** The element for the stretch between "<0>" and "</0>". */
  marked: ReactElement;
};

/** A text with a marked stretch, which is set in an element of its own. It goes inside a text component. */
export function RichText<Key extends TextKey>({ textKey, values, marked }: Props<Key>) {
  return <Trans i18nKey={textKey} values={values} components={[marked]} />;
}
