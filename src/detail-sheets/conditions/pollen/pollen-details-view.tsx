/*
 * Shows the pollen of the selected day as one card per kind. The view picks the day, drops null
 * entries and falls back to an empty card when no types remain. Each kind card then either lists
 * its plants, sorted and with a level badge each, or carries a single badge for the whole kind in
 * its header.
 */
import { Fragment } from 'react';
import type { PollenDay, PollenTypeForecast } from '@/graphql/documents/pollen';
import { useCurrentLanguage, useTranslation } from '@/i18n';
import { badgeVariant, kindTexts, POLLEN_KINDS, type PollenKind, typeOfKind } from '@/weather/pollen-kinds';
import {
  Badge,
  Box,
  CardDivider,
  Icon,
  type IconName,
  SpokenView,
  Text,
  VStack,
} from '@packages/design-system';
import { type ConditionDay, dayIndexOf } from '../../condition-types';
import { EmptyCard } from '../states/empty-card';
import { KindCard, KindHeader, PlantRow } from './pollen-layout';
import { sortPollenPlants } from './sort-pollen-plants';

/**
 * The pollen error card uses the same minimum, so both fallback cards start from one height.
 */
export const POLLEN_CARD_MIN_HEIGHT = 120;

/**
 * Typed as a full record, so a new pollen kind does not compile until it has an icon.
 */
const POLLEN_DETAIL_ICONS: Record<PollenKind, IconName> = { WEED: 'Dandelion', TREE: 'Tree', GRASS: 'Grass' };

type PollenDetailsViewProps = { days: readonly (PollenDay | null)[]; selectedDay: ConditionDay };

/** One card for each kind of pollen, with all its plants. */
export function PollenDetailsView({ days, selectedDay }: PollenDetailsViewProps) {
  const { t } = useTranslation();
  // Undefined when the list is too short, and null when the entry itself is null. Both end in the
  // empty card.
  const day = days[dayIndexOf(selectedDay)];
  const types = day?.types?.filter((type) => type !== null) ?? [];
  if (types.length === 0) {
    // True when the selected day is absent but the first one exists, as with a single day in the
    // list and tomorrow selected. A day that is present but has no types gets the general text.
    const lacksTomorrowOnly = !day && Boolean(days[0]);
    const text = t(lacksTomorrowOnly ? 'pollen.tomorrowUnavailable' : 'pollen.empty');
    return <EmptyCard minHeight={POLLEN_CARD_MIN_HEIGHT} text={text} />;
  }
  // The cards follow the fixed list of kinds, not the response, so a kind absent from the response
  // still gets its card.
  return (
    <VStack gap="2.5">
      {POLLEN_KINDS.map((kind) => (
        <PollenKindCard key={kind} kind={kind} type={typeOfKind(types, kind)} />
      ))}
    </VStack>
  );
}

function PollenKindCard({ kind, type }: { kind: PollenKind; type: PollenTypeForecast | undefined }) {
  const { t } = useTranslation();
  const language = useCurrentLanguage();
  const texts = kindTexts(kind, type, t);
  // Grass never lists plants, even when the response has some, so its level always stands in the
  // header.
  const listed = kind === 'GRASS' ? [] : (type?.plants?.filter((plant) => plant !== null) ?? []);
  // Sorting returns a new array, which leaves the query's data untouched. The language decides the
  // order of names.
  const plants = sortPollenPlants(listed, language);
  const unavailable = t('conditions.details.unavailable');
  return (
    <KindCard>
      <KindHeader>
        <Icon name={POLLEN_DETAIL_ICONS[kind]} size="sm" variant="outline" aria-hidden />
        <Box flexGrow="1" flexShrink="1">
          <Text variant="label2/emphasized" accessibilityRole="header">
            {texts.kind}
          </Text>
        </Box>
        {plants.length === 0 && <LevelBadge alias={type?.colorToken?.alias} text={texts.level} />}
      </KindHeader>
      {plants.map((plant, index) => {
        // Empty texts are replaced too, not only null. This happens after sorting, so a nameless
        // plant is ordered by an empty name, not by the fallback text.
        const name = plant.kindText || unavailable;
        const level = plant.levelText || unavailable;
        // The index keeps the keys unique when a kind occurs twice. The divider goes before each
        // row but the first, so none trails the last.
        return (
          <Fragment key={`${plant.kind}-${index}`}>
            {index > 0 && <CardDivider />}
            <SpokenView accessibilityLabel={`${name}, ${level}`}>
              <PlantRow>
                <Text variant="label2" flexShrink="1" testID="pollen-species-name">
                  {name}
                </Text>
                <LevelBadge alias={plant.colorToken?.alias} text={level} />
              </PlantRow>
            </SpokenView>
          </Fragment>
        );
      })}
    </KindCard>
  );
}

/**
 * Used for a whole kind and for a single plant. The width limit keeps a long level text inside its
 * row.
 */
const LevelBadge = ({ alias, text }: { alias: string | null | undefined; text: string }) => (
  <Badge size="sm" variant={badgeVariant(alias)} alignSelf="center" maxWidth="100%">
    {text}
  </Badge>
);
