import { useTranslation } from '@/i18n';
import {
  Box,
  HStack,
  Icon,
  Pressable,
  SearchBarSurface,
  searchBarInk,
  Text,
  useBottomSafeArea,
  useThemeRuntime,
} from '@design-system';

/** Looks like the search field, and leads to it. */
export function IdleSearchBar({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const { theme } = useThemeRuntime();
  return (
    <Box spacingHorizontal="4" pointerEvents="box-none" style={{ paddingBottom: useBottomSafeArea() }}>
      <Pressable
        onPress={onPress}
        borderRadius="full"
        accessibilityRole="button"
        accessibilityLabel={t('places.idleSearchBarLabel')}
        accessibilityHint={t('places.idleSearchBarHint')}
      >
        <SearchBarSurface>
          <HStack gap="3" alignItems="center" spacingHorizontal="4" spacingVertical="3">
            <Icon name="MagnifyingGlass" size="md" dangerouslySetColor={searchBarInk(theme)} aria-hidden />
            <Text variant="body1" color="tertiary" numberOfLines={1} flexShrink="1">
              {t('places.addPlace')}
            </Text>
          </HStack>
        </SearchBarSurface>
      </Pressable>
    </Box>
  );
}
