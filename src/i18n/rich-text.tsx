import type { ReactElement } from 'react';
import { Trans } from 'react-i18next';
import type { TextKey, TextValues } from './texts';

type Props<Key extends TextKey> = {
  textKey: Key;
  values: TextValues<Key>;
  /** The element for each number: the first one takes the stretch between "<0>" and "</0>". */
  elements: readonly ReactElement[];
};

/** A text with marked stretches, each set in an element of its own. It goes inside a text component. */
export function RichText<Key extends TextKey>({ textKey, values, elements }: Props<Key>) {
  return <Trans i18nKey={textKey} values={values} components={elements} />;
}
