import type { RefObject } from 'react';
import { TextInput, type TextInputInstance } from 'react-native';
import { useTranslation } from '@/i18n';
import {
  Box,
  cappedTextStyle,
  createStyles,
  fittingFontSize,
  HStack,
  Icon,
  Pressable,
  searchBarInk,
  SearchBarSurface,
  useFontScale,
  useTheme,
} from '@packages/design-system';
import { useWindow } from '@packages/platform/window';
import { useSearchBarBottomClearance } from '../use-search-bar-bottom-clearance';

/** Width taken by the icon and the margins at the largest font scale. */
const RESERVED_WIDTH = 128;

type ActiveSearchBarProps = {
  query: string;
  inputRef: RefObject<TextInputInstance | null>;
  onChangeText: (text: string) => void;
  onClear: () => void;
  isKeyboardVisible: boolean;
};

/** The search runs while the user types, so the return key has no handler. */
export function ActiveSearchBar({
  query,
  inputRef,
  onChangeText,
  onClear,
  isKeyboardVisible,
}: ActiveSearchBarProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const theme = useTheme();
  const { fontScale } = useFontScale();
  const { width } = useWindow();
  const ink = searchBarInk(theme);
  const searchLabel = t('places.searchAccessibilityLabel');
  const text = cappedTextStyle(fontScale, 'body1');
  // A placeholder cannot wrap, so it shrinks to fit.
  const placeholderSize = fittingFontSize(searchLabel, text.fontSize, width - RESERVED_WIDTH);
  return (
    <Box
      spacingHorizontal="4"
      pointerEvents="box-none"
      style={{ paddingBottom: useSearchBarBottomClearance(isKeyboardVisible) }}
    >
      <SearchBarSurface>
        <HStack alignItems="center" spacingHorizontal="4">
          <Icon name="MagnifyingGlass" size="md" offsetVertical="3" dangerouslySetColor={ink} aria-hidden />
          <TextInput
            ref={inputRef}
            autoFocus
            value={query}
            onChangeText={onChangeText}
            placeholder={searchLabel}
            placeholderTextColor={theme.colors.foreground.tertiary}
            accessibilityLabel={searchLabel}
            accessibilityHint={t('places.searchAccessibilityHint')}
            returnKeyType="search"
            autoCapitalize="none"
            autoCorrect={false}
            clearButtonMode="never"
            // A web input ignores the font scale, so `cappedTextStyle` applies it on both platforms.
            allowFontScaling={false}
            style={[styles.input, { color: ink, ...text, fontSize: query ? text.fontSize : placeholderSize }]}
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

const useStyles = createStyles((theme) => ({
  input: {
    flex: 1,
    // A web input has an intrinsic width that would push the clear button out.
    minWidth: 0,
    // The whole height of the bar takes the focus.
    alignSelf: 'stretch',
    paddingHorizontal: 0,
    paddingVertical: theme.spacing['3'],
    marginStart: theme.spacing['3'],
    fontFamily: theme.typography.body1.fontFamily,
    // No focus ring: the caret shows the focus.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
}));
