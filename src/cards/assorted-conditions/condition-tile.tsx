import { StyleSheet } from 'react-native';
import { useTranslation } from '@/i18n';
import { Card, HStack, Icon, Pressable, SpokenView, Text, VStack } from '@packages/design-system';
import { useWindow } from '@packages/platform/window';
import { describeTile, type TileContent } from './condition-tiles';

type ConditionTileProps = TileContent & {
  /** Makes the tile a button. */
  onPress?: () => void;
  /** The condition's name in the button's hint. Defaults to `label`. */
  detailLabel?: string;
};

/** Fits a long word of the label at font scale 1. With less room, the tile wraps onto a row of its own. */
const MIN_WIDTH = 130;

export function ConditionTile({ onPress, detailLabel, ...content }: ConditionTileProps) {
  const { t } = useTranslation();
  const { fontScale } = useWindow();
  const style = [styles.tile, { minWidth: MIN_WIDTH * fontScale }];
  const label = describeTile(content);
  if (!onPress)
    return (
      <SpokenView accessibilityLabel={label} accessibilityHint={t('conditions.tileHint')} style={style}>
        <TileBody {...content} />
      </SpokenView>
    );
  const condition = detailLabel ?? content.label;
  return (
    <Pressable
      onPress={onPress}
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={t('conditions.details.openAccessibilityHint', { condition })}
      style={style}
    >
      <TileBody {...content} />
    </Pressable>
  );
}

const TileBody = ({
  label,
  value,
  valueSuffix,
  description,
  icon,
  iconVariant,
  iconColor = 'secondary',
  dangerouslySetIconColor,
}: TileContent) => (
  <Card spacing="3" minHeight={136} flexGrow="1" justifyContent="space-between" rowGap="2">
    <VStack gap="1">
      <HStack gap="1" alignItems="flex-start" justifyContent="space-between">
        <Text variant="caption2/emphasized" textTransform="uppercase" flexShrink="1">
          {label}
        </Text>
        <Icon
          name={icon}
          size="xs"
          variant={iconVariant}
          color={iconColor}
          dangerouslySetColor={dangerouslySetIconColor}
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

const styles = StyleSheet.create({ tile: { flexBasis: 0, flexGrow: 1, borderRadius: 16 } });
