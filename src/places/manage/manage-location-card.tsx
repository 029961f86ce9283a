import type { ReactNode } from 'react';
import { View } from 'react-native';
import { StyleSheet } from 'react-native-unistyles';
import { useTranslation } from '@/i18n';
import { DEFAULT_MAX_FONT_SCALE, Icon, IconButton, Text, useFontScale } from '@design-system';
import { getManageLocationRowMetrics } from './manage-row-metrics';
import { IdleReorderHandle } from './reorder-handle';

type ManageLocationCardProps = {
  name: string;
  isCurrentLocation?: boolean;
  state?: 'resting' | 'dragged' | 'picked';
  /** Without it the place cannot be removed, and the hint says why. */
  onRemove?: () => void;
  removeHint: string;
  handle: ReactNode;
};

/** One place in the list that is being edited: a button to remove it, its name, and a handle to move it. */
export function ManageLocationCard({
  name,
  isCurrentLocation = false,
  state = 'resting',
  onRemove,
  removeHint,
  handle,
}: ManageLocationCardProps) {
  const { t } = useTranslation();
  const { fontScale, contentSizeCategory } = useFontScale();
  const { labelLines, cardMinHeight } = getManageLocationRowMetrics(fontScale, contentSizeCategory);
  return (
    <View style={[styles.card, styles[state], { minHeight: cardMinHeight }]}>
      <IconButton
        name="Minus"
        size="xs"
        variant="alert"
        hitSlop={12}
        disabled={!onRemove}
        onPress={onRemove}
        style={isCurrentLocation && styles.faint}
        accessibilityLabel={t('places.manageLocationRemoveLabel', { name })}
        accessibilityHint={removeHint}
      />
      <Text
        variant="label2"
        style={styles.name}
        numberOfLines={labelLines}
        maxFontSizeMultiplier={DEFAULT_MAX_FONT_SCALE}
        accessibilityLabel={name}
      >
        {name}
        {isCurrentLocation && ' '}
        {isCurrentLocation && (
          <Icon name="Location" variant="fill" size="xs" color="info" aria-hidden style={styles.mark} />
        )}
      </Text>
      {handle}
    </View>
  );
}

/** The current location heads the list wherever the user is, so it can neither be removed nor moved. */
export function CurrentLocationRow() {
  const { t } = useTranslation();
  const name = t('places.currentLocationLabel');
  return (
    <ManageLocationCard
      isCurrentLocation
      name={name}
      removeHint={t('places.manageLocationRemoveDisabledHintCurrentLocation')}
      handle={<IdleReorderHandle name={name} aria-hidden />}
    />
  );
}

const styles = StyleSheet.create((theme) => ({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: theme.spacing['3'],
    // The line is always there, so that nothing moves when it shows.
    paddingHorizontal: theme.spacing['3'] - theme.borderWidth.medium,
    borderWidth: theme.borderWidth.medium,
    borderColor: 'transparent',
    borderRadius: theme.borderRadius.md,
    backgroundColor: theme.colors.background['elevation-1'],
    boxShadow: theme.boxShadow.drop['elevation-1'],
  },
  resting: {},
  dragged: {
    backgroundColor: theme.colors.background['elevation-2'],
    boxShadow: theme.boxShadow.drop['elevation-2'],
  },
  picked: { borderColor: theme.colors.line.brand },
  // A browser would let a long word push the handle out.
  name: { flex: 1, minWidth: 0 },
  // A browser centres it on the small letters, which looks too low.
  mark: { _web: { position: 'relative', top: '-0.25em' } },
  faint: { opacity: 0.45 },
}));
