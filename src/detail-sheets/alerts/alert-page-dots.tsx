/*
 * Floats a page control over the lower edge of a sheet and keeps no state of its own. The page and
 * the measured size come in as props, and picks and new measurements go out through the callbacks,
 * so the owner closes both loops.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { PageControlView, useBottomSafeArea, useTheme, withAlpha } from '@packages/design-system';
import { useWindow } from '@packages/platform/window';

export type DotsSize = { width: number; height: number };

type AlertPageDotsProps = {
  count: number;
  currentPage: number;
  /** What the control last reported; zero before that. */
  size: DotsSize;
  /**
   * The owner has to store this and pass it back as `size`. Until then a zero width becomes
   * undefined and a zero height adds no style, so neither fixes the control's first layout.
   */
  onSizeChange: (size: DotsSize) => void;
  onPick: (page: number) => void;
};

/** The page control, floating over the bottom of the sheet. */
export function AlertPageDots({ count, currentPage, size, onSizeChange, onPick }: AlertPageDotsProps) {
  const { t } = useTranslation();
  const theme = useTheme();
  const { width: windowWidth } = useWindow();
  const bottom = useBottomSafeArea();
  const { primary } = theme.colors.foreground;
  // The overlay spans the full width, so `box-none` lets touches beside the dots reach the page
  // below.
  return (
    <View pointerEvents="box-none" style={[styles.overlay, { bottom }]}>
      <PageControlView
        numberOfPages={count}
        currentPage={currentPage}
        pageIndicatorTintColor={withAlpha(primary, 0.4)}
        currentPageIndicatorTintColor={primary}
        hidesForSinglePage
        backgroundStyle="prominent"
        width={size.width || undefined}
        maxWidth={windowWidth - 2 * theme.spacing['4']}
        style={size.height > 0 && { height: size.height }}
        getAccessibilityLabel={(index, total) => t('pager.dotLabel', { index, total })}
        accessibilityHint={t('pager.dotHint')}
        onContentSizeChange={onSizeChange}
        onPageChange={({ page }) => onPick(page)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  overlay: { position: 'absolute', left: 0, right: 0, alignItems: 'center' },
});
