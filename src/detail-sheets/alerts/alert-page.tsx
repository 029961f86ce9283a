/*
 * Lays out one alert from top to bottom and leaves out whatever it lacks. Title and source are
 * guarded in place, while times, areas and description rely on the null check of their shared
 * field component.
 */
import type { WeatherAlert } from '@/graphql/documents/alerts';
import { useTranslation } from '@/i18n';
import { Box, type BoxProps, Text, useIsLargeTextLayout, VStack } from '@packages/design-system';

export function AlertPage({ alert }: { alert: WeatherAlert }) {
  const { t } = useTranslation();
  const isStacked = useIsLargeTextLayout();
  // Side by side, both times get an equal share of the row. Stacked for large text, they take
  // their natural height instead.
  const timeFlex = isStacked ? undefined : '1';
  return (
    <VStack spacingHorizontal="5" gap="8">
      {!!alert.titleText && (
        <Text variant="title1/emphasized" spacingVertical="3" accessibilityRole="header" aria-level={1}>
          {alert.titleText}
        </Text>
      )}
      <Box flexDirection={isStacked ? 'column' : 'row'} columnGap="6" rowGap="8">
        <AlertField label={t('alerts.from')} value={alert.startTimeText} flex={timeFlex} />
        <AlertField label={t('alerts.to')} value={alert.endTimeText} flex={timeFlex} />
      </Box>
      <AlertField
        label={t('alerts.affectedArea')}
        value={alert.affectedAreasText?.filter(Boolean).join(', ')}
      />
      <AlertField label={t('alerts.description')} value={alert.descriptionText || null} />
      {!!alert.sourceText && (
        <Text variant="label3" color="secondary">
          {t('alerts.issuedBy', { source: alert.sourceText })}
        </Text>
      )}
    </VStack>
  );
}

type AlertFieldProps = { label: string; value: string | null | undefined; flex?: BoxProps['flex'] };

function AlertField({ label, value, flex }: AlertFieldProps) {
  // Null and undefined drop the label too, but an empty string passes, which is why the
  // description is turned into null when empty.
  if (value == null) return null;
  return (
    <VStack gap="1.5" flex={flex}>
      <Text variant="title4/emphasized" color="secondary">
        {label}
      </Text>
      <Text variant="body1">{value}</Text>
    </VStack>
  );
}
