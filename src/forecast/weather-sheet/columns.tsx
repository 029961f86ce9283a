import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { type BoxProps, HStack, VStack } from '@packages/design-system';
import type { ForecastLayout } from '../forecast-layout';

type ColumnsProps = { layout: ForecastLayout; primary: ReactNode; secondary: ReactNode; testID?: string };

/** In one column, both lists become direct children of the surrounding stack. */
export function Columns({ layout, primary, secondary, testID }: ColumnsProps) {
  if (layout === 'oneColumn')
    return (
      <>
        {primary}
        {secondary}
      </>
    );
  return (
    <HStack width="100%" gap="2.5" alignItems="flex-start" testID={testID}>
      <Column style={styles.primary}>{primary}</Column>
      <Column flex="1">{secondary}</Column>
    </HStack>
  );
}

const Column = (props: Pick<BoxProps, 'children' | 'flex' | 'style'>) => (
  <VStack gap="2.5" minWidth={0} {...props} />
);

const styles = StyleSheet.create({ primary: { flexBasis: 0, flexGrow: 1.35, flexShrink: 1 } });
