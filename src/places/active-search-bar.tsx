import type { RefObject } from 'react';
import { TextInput, type TextInputInstance } from 'react-native';
import { StyleSheet } from 'react-native-unistyles';
import { useTranslation } from '@/i18n';
import {
  Box,
  cappedTextStyle,
  HStack,
  Icon,
  Pressable,
  SearchBarSurface,
  searchBarInk,
  useBottomSafeArea,
  useFontScale,
  useThemeRuntime,
} from '@design-system';

type ActiveSearchBarProps = {
  query: string;
  inputRef: RefObject<TextInputInstance | null>;
  onChangeText: (text: string) => void;
  onClear: () => void;
  isKeyboardVisible: boolean;
};

/** The field that the user types in. The search follows the typing, so the keyboard's own key has nothing to do. */
export function ActiveSearchBar({
  query,
  inputRef,
  onChangeText,
  onClear,
  isKeyboardVisible,
}: ActiveSearchBarProps) {
  const { t } = useTranslation();
  const { theme } = useThemeRuntime();
  const { fontScale } = useFontScale();
  const ink = searchBarInk(theme);
  return (
    <Box
      spacingHorizontal="4"
      pointerEvents="box-none"
      style={{ paddingBottom: useBottomSafeArea({ suppressAndroidInset: isKeyboardVisible }) }}
    >
      <SearchBarSurface>
        <HStack alignItems="center" spacingHorizontal="4" spacingVertical="3">
          <Icon name="MagnifyingGlass" size="md" dangerouslySetColor={ink} aria-hidden />
          <TextInput
            ref={inputRef}
            autoFocus
            value={query}
            onChangeText={onChangeText}
            placeholder={t('places.searchAccessibilityLabel')}
            placeholderTextColor={theme.colors.foreground.tertiary}
            accessibilityLabel={t('places.searchAccessibilityLabel')}
            accessibilityHint={t('places.searchAccessibilityHint')}
            returnKeyType="search"
            autoCapitalize="none"
            autoCorrect={false}
            clearButtonMode="never"
            // A browser's field doesn't grow with the text size, so its size is worked out here for both.
            allowFontScaling={false}
            style={[styles.input, { color: ink, ...cappedTextStyle(fontScale, 'body1') }]}
          />
          {query !== '' && (
            <Pressable
              onPress={onClear}
              minWidth={24}
              minHeight={24}
              opacity={0.45}
              alignItems="center"
              justifyContent="center"
              accessibilityRole="button"
              accessibilityLabel={t('places.clearSearchAccessibilityLabel')}
              accessibilityHint={t('places.clearSearchAccessibilityLabel')}
            >
              <Icon name="CrossCircle" size="sm" variant="fill" dangerouslySetColor={ink} aria-hidden />
            </Pressable>
          )}
        </HStack>
      </SearchBarSurface>
    </Box>
  );
}

const styles = StyleSheet.create((theme) => ({
  input: {
    flex: 1,
    // A browser's field has a width of its own, and would push the clear button out.
    minWidth: 0,
    padding: 0,
    marginStart: theme.spacing['3'],
    fontFamily: theme.typography.body1.fontFamily,
    // The caret tells where the focus is.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
}));
