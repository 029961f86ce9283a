import { View } from 'react-native';
import { useTranslation } from '@/i18n';
import {
  createStyles,
  DEFAULT_MAX_FONT_SCALE,
  Icon,
  IconButton,
  Text,
  useFontScale,
} from '@packages/design-system';
import { browserStyle } from '@packages/platform/browser-style';
import type { ManageLocationItem } from './manage-location-items';
import { getManageLocationRowMetrics } from './manage-row-metrics';
import { IdleReorderHandle, ReorderHandle, type ReorderHandleProps } from './reorder-handle';

type ManageLocationCardProps = ReorderHandleProps & {
  /** The current location can be neither removed nor moved. */
  isCurrentLocation?: boolean;
  /** The card is being dragged. */
  isActive?: boolean;
  isPicked?: boolean;
  isDraggable?: boolean;
  isRemoveDisabled?: boolean;
  removeDisabledHint?: string;
  onRemove?: () => void;
};

export function ManageLocationCard({
  label,
  isCurrentLocation = false,
  isActive = false,
  isPicked = false,
  isDraggable = false,
  isRemoveDisabled = false,
  removeDisabledHint,
  onRemove,
  ...handleProps
}: ManageLocationCardProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { fontScale, contentSizeCategory } = useFontScale();
  const { labelLines, cardMinHeight } = getManageLocationRowMetrics(fontScale, contentSizeCategory);

  function getRemoveHint() {
    if (isCurrentLocation) return t('places.manageLocationRemoveDisabledHintCurrentLocation');
    if (!isRemoveDisabled) return t('places.manageLocationRemoveHint');
    return removeDisabledHint ?? t('places.manageLocationRemoveDisabledHint');
  }

  return (
    <View
      style={[
        styles.card,
        isActive && styles.dragged,
        isPicked && styles.picked,
        { minHeight: cardMinHeight },
      ]}
    >
      <IconButton
        name="Minus"
        size="xs"
        variant="alert"
        disabled={isCurrentLocation || isRemoveDisabled}
        onPress={onRemove}
        style={isCurrentLocation && styles.faint}
        accessibilityLabel={t('places.manageLocationRemoveLabel', { name: label })}
        accessibilityHint={getRemoveHint()}
      />
      <Text
        variant="label2"
        style={styles.name}
        numberOfLines={labelLines}
        maxFontSizeMultiplier={DEFAULT_MAX_FONT_SCALE}
        accessibilityLabel={label}
      >
        {label}
        {isCurrentLocation && ' '}
        {isCurrentLocation && (
          <Icon name="Location" variant="fill" size="xs" color="info" aria-hidden style={styles.mark} />
        )}
      </Text>
      {isDraggable ? (
        <ReorderHandle label={label} {...handleProps} />
      ) : (
        <IdleReorderHandle label={label} aria-hidden={isCurrentLocation} />
      )}
    </View>
  );
}

type ManageSavedLocationRowProps = Omit<ManageLocationCardProps, 'label' | 'isCurrentLocation'> & {
  item: ManageLocationItem;
};

export function ManageSavedLocationRow({ item, ...props }: ManageSavedLocationRowProps) {
  return <ManageLocationCard label={item.label} {...props} />;
}

const useStyles = createStyles((theme) => ({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: theme.spacing['3'],
    // The border is always present, transparent, so that picking a card does not shift its layout.
    paddingHorizontal: theme.spacing['3'] - theme.borderWidth.medium,
    borderWidth: theme.borderWidth.medium,
    borderColor: 'transparent',
    borderRadius: theme.borderRadius.md,
    backgroundColor: theme.colors.background['elevation-1'],
    boxShadow: theme.boxShadow.drop['elevation-1'],
  },
  dragged: {
    backgroundColor: theme.colors.background['elevation-2'],
    boxShadow: theme.boxShadow.drop['elevation-2'],
  },
  picked: { borderColor: theme.colors.line.brand },
  // On the web, a long word would otherwise push the handle out.
  name: { flex: 1, minWidth: 0 },
  // Browsers align an inline icon to the x-height, which looks too low.
  mark: browserStyle({ position: 'relative', top: '-0.25em' }),
  faint: { opacity: 0.45 },
}));
