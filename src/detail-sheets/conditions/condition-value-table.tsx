import { Fragment, type ReactNode } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { useTranslation } from '@/i18n';
import { CardDivider, HStack, SpokenView, Text, useIsLargeTextLayout, VStack } from '@packages/design-system';

export const VALUE_ROW_MIN_HEIGHT = 36;

export type ConditionValueRow = {
  /** Unique within a table. */
  label: string;
  /** Absent shows a dash; an empty text is shown empty. */
  value?: string | null;
  valueTestID?: string;
  valueStyle?: StyleProp<TextStyle>;
  trailing?: ReactNode;
};

/** The side of a row that wraps when it is too narrow for both. */
type Wraps = 'label' | 'value';

export function ConditionValueTable({ rows, wraps }: { rows: readonly ConditionValueRow[]; wraps: Wraps }) {
  return (
    <VStack>
      {rows.map((row, index) => (
        <Fragment key={row.label}>
          {index > 0 && <CardDivider />}
          <TableRow {...row} wraps={wraps} />
        </Fragment>
      ))}
    </VStack>
  );
}

function TableRow({
  label,
  value,
  valueTestID,
  valueStyle,
  trailing,
  wraps,
}: ConditionValueRow & { wraps: Wraps }) {
  const { t } = useTranslation();
  // With large text a single word can fill the row, so a value that does not fit moves below its label.
  const flexWrap = useIsLargeTextLayout() ? 'wrap' : undefined;
  return (
    <SpokenView accessibilityLabel={`${label}, ${value ?? t('conditions.details.unavailable')}`}>
      <HStack
        flexWrap={flexWrap}
        alignItems="center"
        columnGap="3"
        spacingVertical="2"
        minHeight={VALUE_ROW_MIN_HEIGHT}
      >
        <Text variant="label2" maxWidth="100%" flexShrink={wraps === 'label' ? '1' : '0'}>
          {label}
        </Text>
        <HStack
          maxWidth="100%"
          flexGrow="1"
          flexShrink={wraps === 'value' ? '1' : '0'}
          alignItems="center"
          justifyContent="flex-end"
          gap="1.5"
        >
          <Text
            variant="label2"
            color="secondary"
            textAlign="right"
            flexShrink="1"
            testID={valueTestID}
            style={valueStyle}
          >
            {value ?? '—'}
          </Text>
          {trailing}
        </HStack>
      </HStack>
    </SpokenView>
  );
}
