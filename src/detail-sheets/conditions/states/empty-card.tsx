import { type BoxProps, Card, Text } from '@design-system';

type EmptyCardProps = Pick<BoxProps, 'style'> & { minHeight: number; text: string };

/** Stands in for a view that has nothing to show. */
export const EmptyCard = ({ text, ...cardProps }: EmptyCardProps) => (
  <Card spacing="3" justifyContent="center" {...cardProps}>
    <Text color="secondary" textAlign="center">
      {text}
    </Text>
  </Card>
);
