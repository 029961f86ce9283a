import { useTranslation } from '@/i18n';
import { logShareMenuTap, openSharePreview, type ShareRouteParams } from '@/share';
import { Icon, Pressable } from '@packages/design-system';
import { ToolbarPill } from './toolbar-pill';

export function ShareButton({ params }: { params: ShareRouteParams }) {
  const { t } = useTranslation();
  function share() {
    logShareMenuTap();
    openSharePreview(params, 'forecast_button');
  }
  return (
    <ToolbarPill testID="share-button-surface">
      <Pressable
        onPress={share}
        width={48}
        height={48}
        alignItems="center"
        justifyContent="center"
        accessibilityRole="button"
        accessibilityLabel={t('forecast.toolbarShareLabel')}
        accessibilityHint={t('forecast.toolbarShareHint')}
      >
        <Icon name="Upload" size="md" maxFontSizeMultiplier={1} aria-hidden />
      </Pressable>
    </ToolbarPill>
  );
}
