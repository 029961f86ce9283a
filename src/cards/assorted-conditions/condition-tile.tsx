import { StyleSheet } from 'react-native-unistyles';
import { useTranslation } from '@/i18n';
import { Card, HStack, Icon, Pressable, SpokenView, Text, VStack } from '@design-system';
import { useWindow } from '@platform/window';
import { type ConditionTileData, describeTile } from './condition-tiles';

type ConditionTileProps = {
  tile: ConditionTileData;
  /** Opens the details of the condition; absent while there are none. */
  onPress?: () => void;
};

/** Room for a long word in the label at the normal text size. Without it a tile takes a line of its own. */
const MIN_WIDTH = 130;

/** A condition in short: what it is called now, its reading, and what comes of it. */
export function ConditionTile({ tile, onPress }: ConditionTileProps) {
  const { t } = useTranslation();
  const { fontScale } = useWindow();
  const style = [styles.tile, { minWidth: MIN_WIDTH * fontScale }];
  const label = describeTile(tile);
  if (!onPress)
    return (
      <SpokenView accessibilityLabel={label} accessibilityHint={t('conditions.tileHint')} style={style}>
        <TileContent {...tile} />
      </SpokenView>
    );
  const condition = t(`conditions.details.types.${tile.type}`);
  return (
    <Pressable
      onPress={onPress}
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={t('conditions.details.openAccessibilityHint', { condition })}
      style={style}
    >
      <TileContent {...tile} />
    </Pressable>
  );
}

const TileContent = ({
  label,
  value,
  valueSuffix,
  description,
  icon,
  isIconFilled,
  iconColor,
}: ConditionTileData) => (
  <Card spacing="3" minHeight={136} flexGrow="1" justifyContent="space-between" rowGap="2">
    <VStack gap="1">
      <HStack gap="1" alignItems="flex-start" justifyContent="space-between">
        <Text variant="caption2/emphasized" textTransform="uppercase" flexShrink="1">
          {label}
        </Text>
        <Icon
          name={icon}
          size="xs"
          variant={isIconFilled ? 'fill' : 'outline'}
          color={iconColor === 'sun' ? undefined : iconColor}
          style={iconColor === 'sun' && styles.sun}
          aria-hidden
        />
      </HStack>
      <Text variant="label2/emphasized">
        {value}
        {valueSuffix && (
          <Text variant="label2/emphasized" color="secondary">
            {` • ${valueSuffix}`}
          </Text>
        )}
      </Text>
    </VStack>
    {description && (
      <Text variant="body1" color="secondary">
        {description}
      </Text>
    )}
  </Card>
);

const styles = StyleSheet.create((theme) => ({
  tile: { flexBasis: 0, flexGrow: 1, borderRadius: 16 },
  sun: { color: theme.colors.spectrum['yellow-9'] },
}));
