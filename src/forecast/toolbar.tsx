import { useRouter } from 'expo-router';
import { memo } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useColorScheme } from '@/core/appearance';
import { useTranslation } from '@/i18n';
import { useDismissSavedPlacesPopover, useDismissUserSettingsPopover } from '@/onboarding';
import { usePagerController } from '@/pager/pager-controller';
import {
  createStyles,
  Icon,
  IconButton,
  PageControlView,
  useSideSafeArea,
  withAlpha,
  useTheme,
} from '@packages/design-system';
import { useWindow } from '@packages/platform/window';
import { SettingsButton } from './settings-button';
import { ToolbarPill } from './toolbar-pill';

const GUTTER = 24;

/** The controls at the bottom of the forecast. */
export const Toolbar = memo(function Toolbar() {
  const styles = useStyles();
  const { t } = useTranslation();
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const sidePadding = useSideSafeArea(GUTTER);
  const dismissSettingsTip = useDismissUserSettingsPopover();
  const dismissPlacesTip = useDismissSavedPlacesPopover();

  function dismissTips() {
    dismissSettingsTip();
    dismissPlacesTip();
  }
  function openPlaces() {
    dismissTips();
    router.navigate('/places');
  }

  return (
    <View pointerEvents="box-none" style={[styles.toolbar, { paddingBottom: bottom + 8 }, sidePadding]}>
      <SettingsButton onPress={dismissTips} />
      <PageDots onPick={dismissTips} />
      <ToolbarPill>
        <IconButton
          testID="toolbar-search-button"
          name="MagnifyingGlass"
          variant="tertiary"
          size="lg"
          maxFontSizeMultiplier={1}
          onPress={openPlaces}
          accessibilityLabel={t('forecast.toolbarSearchPlacesLabel')}
          accessibilityHint={t('forecast.toolbarSearchPlacesHint')}
        />
      </ToolbarPill>
    </View>
  );
});

/** The window width less the two buttons, the gaps and the pill's padding. */
export const getPageDotsWidth = (windowWidth: number): number =>
  Math.max(64, Math.min(320, Math.max(112, windowWidth - 192)) - 48);

/** A component of its own, so that a page change does not re-render the buttons. */
function PageDots({ onPick }: { onPick: () => void }) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { width } = useWindow();
  const { left, right } = useSafeAreaInsets();
  const { foreground } = useTheme().colors;
  const isLight = useColorScheme() === 'light';
  const { pages, currentIndex, pageIndicatorImages, selectPage, handleScrubStateChange } =
    usePagerController();
  if (pages.length < 2) return null;

  const { primary, muted } = foreground;
  const otherTint = isLight ? muted : withAlpha(primary, 0.4);
  return (
    <ToolbarPill spacingHorizontal="6" style={styles.dots}>
      <PageControlView
        numberOfPages={pages.length}
        currentPage={currentIndex}
        currentPageIndicatorTintColor={primary}
        pageIndicatorTintColor={otherTint}
        maxWidth={getPageDotsWidth(width - left - right)}
        pageIndicatorImages={pageIndicatorImages}
        renderIndicatorImage={(_, isCurrent) => (
          <Icon
            name="Location"
            variant="fill"
            dangerouslySetSize={10}
            dangerouslySetColor={isCurrent ? primary : otherTint}
            maxFontSizeMultiplier={1}
            aria-hidden
          />
        )}
        getAccessibilityLabel={(index, total) => t('pager.dotLabel', { index, total })}
        accessibilityHint={t('pager.dotHint')}
        onPageChange={({ page }) => {
          onPick();
          selectPage(page);
        }}
        onScrubStateChange={handleScrubStateChange}
      />
    </ToolbarPill>
  );
}

const useStyles = createStyles((theme) => {
  const background = theme.colors.background.secondary;
  const scrim = withAlpha(background, 0.75);
  return {
    toolbar: {
      position: 'absolute',
      left: 0,
      right: 0,
      bottom: 0,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: theme.spacing['4'],
      paddingTop: theme.spacing['6'],
      backgroundImage: `linear-gradient(to top, ${scrim} 0%, ${scrim} 55%, ${withAlpha(background, 0)} 100%)`,
    },
    dots: { alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center', flexShrink: 0 },
  };
});
