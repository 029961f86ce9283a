import { useTranslation } from '@/i18n';
import { Box, Icon, Pressable, Text, useFontScale, VStack } from '@packages/design-system';

/** The icon scales with the font, so the badge has to as well. */
const getBadgeSize = (fontScale: number) => Math.max(24, Math.round(18 * fontScale) + 6);

/** Replaces the current-location row while the device has no position. */
export function LocationUnavailableCard({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const { fontScale } = useFontScale();
  const badgeSize = getBadgeSize(fontScale);
  return (
    <Pressable
      onPress={onPress}
      flexDirection="row"
      columnGap="3"
      minHeight={56}
      spacingHorizontal="3"
      spacingVertical="4"
      borderRadius="md"
      borderWidth="thin"
      borderColor="elevation-4"
      backgroundColor="elevation-4"
      accessibilityRole="button"
      accessibilityLabel={t('places.locationUnavailableTitle')}
      accessibilityHint={t('places.locationUnavailableHint')}
    >
      <Box
        width={badgeSize}
        height={badgeSize}
        alignItems="center"
        justifyContent="center"
        borderRadius="full"
        backgroundColor="always/white"
      >
        <Icon name="Location" variant="fill" size="xs" color="info" aria-hidden />
      </Box>
      <VStack flex="1">
        <Text variant="label2">{t('places.locationUnavailableTitle')}</Text>
        <Text variant="body1" color="secondary">
          {t('places.locationUnavailableBody')}
        </Text>
      </VStack>
    </Pressable>
  );
}
