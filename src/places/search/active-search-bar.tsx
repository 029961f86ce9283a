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
import { useWindow } from '@platform/window';

/** What icon and margins take of the window's width, also where they are large. */
const BESIDE_TEXT = 120;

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
  const { width } = useWindow();
  const ink = searchBarInk(theme);
  const hint = t('places.searchAccessibilityLabel');
  const text = cappedTextStyle(fontScale, 'body1');
  // The hint can't wrap. A letter is half as wide as it is high.
  const hintSize = Math.min(text.fontSize, (width - BESIDE_TEXT) / (hint.length / 2));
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
            placeholder={hint}
            placeholderTextColor={theme.colors.foreground.tertiary}
            accessibilityLabel={hint}
            accessibilityHint={t('places.searchAccessibilityHint')}
            returnKeyType="search"
            autoCapitalize="none"
            autoCorrect={false}
            clearButtonMode="never"
            // A browser's field doesn't grow with the text size, so its size is worked out here for both.
            allowFontScaling={false}
            style={[styles.input, { color: ink, ...text, fontSize: query ? text.fontSize : hintSize }]}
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
