import { useTranslation } from '@/i18n';
import {
  Box,
  HStack,
  Icon,
  Pressable,
  searchBarInk,
  SearchBarSurface,
  Text,
  useTheme,
} from '@packages/design-system';
import { useSearchBarBottomClearance } from './use-search-bar-bottom-clearance';

/** A button styled as the search field. It opens search mode. */
export function IdleSearchBar({ label, onPress }: { label: string; onPress: () => void }) {
  const { t } = useTranslation();
  const theme = useTheme();
  return (
    <Box
      spacingHorizontal="4"
      pointerEvents="box-none"
      style={{ paddingBottom: useSearchBarBottomClearance() }}
    >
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
            <Text variant="body1" color="tertiary" numberOfLines={1} adjustsFontSizeToFit flexShrink="1">
              {label}
            </Text>
          </HStack>
        </SearchBarSurface>
      </Pressable>
    </Box>
  );
}
