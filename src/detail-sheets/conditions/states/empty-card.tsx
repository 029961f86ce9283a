/*
 * Centres a muted message in a card, with height and style passed through from the caller.
 */
import { type BoxProps, Card, Text } from '@packages/design-system';

type EmptyCardProps = Pick<BoxProps, 'style'> & { minHeight: number; text: string };

/** The empty state of a condition view. */
export const EmptyCard = ({ text, ...cardProps }: EmptyCardProps) => (
  <Card spacing="3" justifyContent="center" {...cardProps}>
    <Text color="secondary" textAlign="center">
      {text}
    </Text>
  </Card>
);
