import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { useTranslation } from '@/i18n';
import { Box, IconButton } from '@packages/design-system';
import { announce } from '@packages/platform/accessibility';

const textPrefixes = {
  busy: 'preferences.saveUnitsLoading',
  unitsChanged: 'preferences.saveUnits',
  displayChanged: 'preferences.applyChanges',
  unchanged: 'preferences.done',
} as const;

export type ConfirmState = keyof typeof textPrefixes;

/** The check button in the header. Its label says what a press would do. */
export function ConfirmButton({ state, onPress }: { state: ConfirmState; onPress: () => void }) {
  const { t } = useTranslation();
  const label = t(`${textPrefixes[state]}Label`);
  const isBusy = state === 'busy';

  // Screen readers do not read the new label of a control that has just been disabled.
  useEffect(() => {
    if (isBusy) announce(label);
  }, [isBusy, label]);

  return (
    <Box>
      <IconButton
        name="Check"
        size="lg"
        variant="brand"
        disabled={isBusy}
        onPress={onPress}
        accessibilityLabel={label}
        accessibilityHint={t(`${textPrefixes[state]}Hint`)}
      />
      {isBusy && (
        <Box
          testID="apply-units-spinner"
          backgroundColor="brand"
          borderRadius="full"
          alignItems="center"
          justifyContent="center"
          pointerEvents="none"
          aria-hidden
          style={StyleSheet.absoluteFill}
        >
          <ActivityIndicator color="white" />
        </Box>
      )}
    </Box>
  );
}
