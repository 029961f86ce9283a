import type { ReactNode } from 'react';
import { View } from 'react-native';
import { StyleSheet } from 'react-native-unistyles';
import { useTranslation } from '@/i18n';
import { DEFAULT_MAX_FONT_SCALE, IconButton, Text, useFontScale, useThemeRuntime } from '@design-system';
import { getIconButtonControlMetrics } from '@design-system/typography/control-metrics';

type PlacesHeaderProps = {
  title?: string;
  /** Without it there is no button to close the sheet. */
  onClose?: () => void;
  /** The one action that fits what the sheet is used for. */
  action: ReactNode;
};

export function PlacesHeader({ title, onClose, action }: PlacesHeaderProps) {
  const { t } = useTranslation();
  const { theme } = useThemeRuntime();
  const { fontScale } = useFontScale();
  // Both sides keep the width of a button, so that the title stays in the middle beside an empty one.
  const scale = Math.min(fontScale, DEFAULT_MAX_FONT_SCALE);
  const { minHeight: minWidth } = getIconButtonControlMetrics(theme, 'lg', scale);
  return (
    <View style={styles.header}>
      <View style={[styles.side, { minWidth }]}>
        {onClose && (
          <IconButton
            name="Cross"
            size="lg"
            variant="info"
            onPress={onClose}
            accessibilityLabel={t('places.headerCloseLabel')}
            accessibilityHint={t('places.headerCloseHint')}
          />
        )}
      </View>
      {title && (
        <Text
          variant="headline1/emphasized"
          // One is enough, but for large text and long languages.
          numberOfLines={2}
          textAlign="center"
          flexShrink="1"
          offsetHorizontal="2"
          accessibilityRole="header"
          aria-level={1}
        >
          {title}
        </Text>
      )}
      <View style={[styles.side, styles.end, { minWidth }]}>{action}</View>
    </View>
  );
}

const styles = StyleSheet.create((theme) => ({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: theme.spacing['4'],
    paddingTop: theme.spacing['4'],
    paddingBottom: theme.spacing['2'],
  },
  side: { flex: 1, alignItems: 'flex-start' },
  end: { alignItems: 'flex-end' },
}));
