import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useTranslation } from '@/i18n';
import {
  createStyles,
  DEFAULT_MAX_FONT_SCALE,
  IconButton,
  Text,
  useFontScale,
  useTheme,
} from '@packages/design-system';
import { getIconButtonControlMetrics } from '@packages/design-system/typography/control-metrics';

type PlacesHeaderProps = {
  title?: string;
  /** Omit it to hide the close button. */
  onClose?: () => void;
  /** The trailing button of the current mode. */
  action: ReactNode;
};

export function PlacesHeader({ title, onClose, action }: PlacesHeaderProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const theme = useTheme();
  const { fontScale } = useFontScale();
  // The slots share the free width, which centres the title, but a long title never takes room from a button.
  const scale = Math.min(fontScale, DEFAULT_MAX_FONT_SCALE);
  const { minHeight: minWidth } = getIconButtonControlMetrics(theme, 'lg', scale);
  return (
    <View style={styles.header}>
      <View style={[styles.side, onClose && { minWidth }]}>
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
          // Large text and long translations need the second line.
          numberOfLines={2}
          maxFontSizeMultiplier={1.5}
          textAlign="center"
          flexShrink="1"
          offsetHorizontal="2"
          accessibilityRole="header"
          aria-level={1}
        >
          {title}
        </Text>
      )}
      <View style={[title ? styles.side : styles.wide, styles.end, { minWidth }]}>{action}</View>
    </View>
  );
}

const useStyles = createStyles((theme) => ({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: theme.spacing['4'],
    paddingTop: theme.spacing['4'],
    paddingBottom: theme.spacing['2'],
  },
  side: { flex: 1, alignItems: 'flex-start' },
  // Without a title to centre, a labelled button may take more than half the row.
  wide: { flexShrink: 1 },
  end: { alignItems: 'flex-end' },
}));
