/*
 * Builds what an alert sheet shows around or instead of its alerts: a header with a close button,
 * with a spinner or other children below it.
 */
import type { PropsWithChildren } from 'react';
import { ActivityIndicator } from 'react-native';
import { type Translate, useTranslation } from '@/i18n';
import { Box, SheetHeader, type SheetHeaderAction } from '@packages/design-system';

/**
 * Takes `t` as an argument instead of calling a hook, so it can be used inside JSX or a condition.
 */
export const closeAction = (t: Translate, onPress: () => void): SheetHeaderAction => ({
  kind: 'close',
  accessibilityLabel: t('alerts.closeLabel'),
  accessibilityHint: t('alerts.closeHint'),
  onPress,
});

type Closable = { onClose: () => void };

/** A sheet with no alerts to show still needs its close button. */
export function AlertSheetEmpty({ onClose, children }: PropsWithChildren<Closable>) {
  const { t } = useTranslation();
  return (
    <Box spacingVertical="12">
      <SheetHeader right={closeAction(t, onClose)} />
      {children}
    </Box>
  );
}

/**
 * Wraps the spinner in the empty sheet, so a slow request can still be dismissed.
 */
export function AlertSheetLoading({ onClose }: Closable) {
  const { t } = useTranslation();
  return (
    <AlertSheetEmpty onClose={onClose}>
      <ActivityIndicator accessibilityLabel={t('forecast.loadingWeather')} />
    </AlertSheetEmpty>
  );
}
