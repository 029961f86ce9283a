import { Fragment } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { Easing, FadeIn, FadeOut } from 'react-native-reanimated';
import type { PollenTypeForecast } from '@/graphql/documents/pollen';
import { useTranslation } from '@/i18n';
import { badgeVariant, describePlants, listedPlants } from '@/weather/pollen-kinds';
import { Badge, CardDivider, HStack, Text } from '@packages/design-system';
import { ConditionDetailsTrigger } from '../card-frame';

type PlantListProps = { pollenInfo: PollenTypeForecast | undefined; onPress?: () => void };

/** Easing.out(Easing.quad) as a Bézier curve: Reanimated's web layout animations take no composed easing. */
const easing = Easing.bezier(1 / 3, 2 / 3, 2 / 3, 1);
const fadeIn = FadeIn.duration(150).easing(easing);
const fadeOut = FadeOut.duration(100);

export function PlantList({ pollenInfo, onPress }: PlantListProps) {
  const { t } = useTranslation();
  const plants = listedPlants(pollenInfo);
  return (
    <Animated.View entering={fadeIn} exiting={fadeOut}>
      <ConditionDetailsTrigger
        conditionLabel={t('conditions.details.types.pollen')}
        contentAccessibilityLabel={describePlants(plants, t)}
        onPress={onPress}
      >
        {plants.length === 0 && <Text variant="label2">{t('pollen.noKindData')}</Text>}
        {plants.map(({ kindText, levelText, colorToken }, index) => (
          <Fragment key={index}>
            {index > 0 && <CardDivider />}
            <HStack flexWrap="wrap" columnGap="2" rowGap="0.5" alignItems="center" spacingVertical="2">
              <Text variant="label2" flexShrink="1">
                {kindText}
              </Text>
              {levelText && (
                <Badge size="sm" variant={badgeVariant(colorToken?.alias)} style={styles.level}>
                  {levelText}
                </Badge>
              )}
            </HStack>
          </Fragment>
        ))}
      </ConditionDetailsTrigger>
    </Animated.View>
  );
}

// End-aligned, also when a narrow card wraps the badge to the next line.
const styles = StyleSheet.create({ level: { alignSelf: 'center', marginStart: 'auto' } });
