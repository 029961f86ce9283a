/*
 * Builds the lists of the preference screens: rows in a card with dividers between them,
 * optionally under a section heading.
 */
import { Children, Fragment, isValidElement, type PropsWithChildren } from 'react';
import { Card, CardDivider, Text } from '@packages/design-system';

/** Puts a divider between rows. Falsy children are skipped. */
export function DividedRows({ children }: PropsWithChildren) {
  // `toArray` drops null and booleans and gives each row a key; the filter also drops bare text
  // and numbers. The index counts what is left, so three rows get two dividers even if a skipped
  // child came first. A fragment counts as one row.
  return Children.toArray(children)
    .filter(isValidElement)
    .map((row, index) => (
      <Fragment key={row.key}>
        {index > 0 && <CardDivider />}
        {row}
      </Fragment>
    ));
}

export function MenuList({ children }: PropsWithChildren) {
  return (
    <Card spacingHorizontal="4">
      <DividedRows>{children}</DividedRows>
    </Card>
  );
}

/**
 * Has the header role, so screen readers can jump from section to section.
 */
export function SheetSectionLabel({ children }: PropsWithChildren) {
  return (
    <Text
      variant="caption2/emphasized"
      color="secondary"
      textTransform="uppercase"
      spacingTop="8"
      spacingBottom="2"
      accessibilityRole="header"
    >
      {children}
    </Text>
  );
}

export function MenuListSection({ label, children }: PropsWithChildren<{ label: string }>) {
  return (
    <>
      <SheetSectionLabel>{label}</SheetSectionLabel>
      <MenuList>{children}</MenuList>
    </>
  );
}
