/*
 * Lays out the invitation to choose a display: heading and picture, the options, and a save
 * button. It holds no selection of its own: a tap goes out through `onSelect` and comes back as
 * `selectedPreference`, and `onSave` carries no value because the owner already knows it.
 */
import type { DisplayPreference } from '@/core/appearance';
import { useTranslation } from '@/i18n';
import { Box, Button, Card, Text, useIsLargeTextLayout, VStack } from '@packages/design-system';
import { DisplayPaintIllustration } from './display-paint-light';
import { DisplayPreferenceOptions } from './display-preference-options';

/**
 * Names this card both in the logged option taps and in the layout that its owner registers, so
 * the two must share it.
 */
export const ANNOUNCEMENT_MODULE_NAME = 'display_announcement';

/**
 * Dark and light come before the system default, and the options appear in exactly this order.
 */
const ORDER = ['dark', 'light', 'system'] as const;

type DisplayAnnouncementCardViewProps = {
  selectedPreference: DisplayPreference;
  onSelect: (preference: DisplayPreference) => void;
  onSave: () => void;
};

export function DisplayAnnouncementCardView({
  selectedPreference,
  onSelect,
  onSave,
}: DisplayAnnouncementCardViewProps) {
  const { t } = useTranslation();
  const saveLabel = t('preferences.display.saveButtonLabel');
  // Beside the picture, large text would break in mid-word.
  const isStacked = useIsLargeTextLayout();
  // The reversed column puts the picture above the text, although the text comes first in the
  // tree. Without `flex`, the text then takes its natural height.
  return (
    <Card spacingHorizontal="4" spacingTop="4" spacingBottom="5">
      <VStack gap="3">
        <Box flexDirection={isStacked ? 'column-reverse' : 'row'} columnGap="3">
          <VStack flex={isStacked ? undefined : '1'} gap="1" justifyContent="center">
            <Text variant="title3/emphasized" accessibilityRole="header">
              {t('preferences.display.chooserTitle')}
            </Text>
            <Text color="secondary">{t('preferences.display.chooserDescription')}</Text>
          </VStack>
          <DisplayPaintIllustration />
        </Box>
        <DisplayPreferenceOptions
          moduleName={ANNOUNCEMENT_MODULE_NAME}
          order={ORDER}
          selectedPreference={selectedPreference}
          onSelect={onSelect}
          showNewBadge
        />
        <Button
          variant="info"
          size="md"
          testID="display-announcement-save"
          accessibilityLabel={saveLabel}
          accessibilityHint={t('preferences.display.saveButtonHint')}
          onPress={onSave}
        >
          {saveLabel}
        </Button>
      </VStack>
    </Card>
  );
}
