import type { PropsWithChildren } from 'react';
import { useTranslation } from '@/i18n';
import { HStack, Text, VStack } from '@packages/design-system';

type ConditionHeaderRowProps = PropsWithChildren<{
  time: string | null | undefined;
  description: string | null | undefined;
  descriptionTestID?: string;
}>;

/** The selected hour and its reading in words. A control that does not fit beside them wraps above them. */
export function ConditionHeaderRow({
  time,
  description,
  descriptionTestID,
  children,
}: ConditionHeaderRowProps) {
  const { t } = useTranslation();
  const unavailable = t('conditions.details.unavailable');
  return (
    <HStack flexWrap="wrap-reverse" alignItems="flex-end" justifyContent="flex-start" gap="2">
      <VStack flexGrow="1" flexShrink="0" maxWidth="100%">
        <Text variant="label2/emphasized">{time || unavailable}</Text>
        <Text variant="label2" testID={descriptionTestID}>
          {description || unavailable}
        </Text>
      </VStack>
      {children}
    </HStack>
  );
}
