/*
 * Lists the selected hour's scores and its pollutants below the chart. Both parts take the same
 * hour, which may be missing: the scores then keep their row without a value, while the pollutants
 * disappear. Each pollutant is a `ValueRow`, which arranges name, badge and value by the user's
 * text size and speaks them as one label.
 */
import { Fragment } from 'react';
import { StyleSheet } from 'react-native';
import type { AirQualityDetails, AirQualityHour } from '@/graphql/documents/air-quality';
import { useTranslation } from '@/i18n';
import {
  Badge,
  Box,
  CardDivider,
  HStack,
  SpokenView,
  Text,
  useFontScale,
  VStack,
} from '@packages/design-system';
import { ConditionValueTable, VALUE_ROW_MIN_HEIGHT } from '../condition-value-table';
import { measurementText } from '../measurement-text';
import { scoreText } from './air-quality-chart';
import { orderedPollutants } from './air-quality-days';

/** From this text scale on, a pollutant's name has a line of its own. */
const STACKED_FONT_SCALE = 1.5;

type HourProps = { hour: AirQualityHour | null | undefined };

/** The hour's score on the US index, and on the local one where the place has its own. */
export function AirQualityReadings({
  index,
  localIndex,
  hour,
}: Pick<AirQualityDetails, 'index' | 'localIndex'> & HourProps) {
  const { t } = useTranslation();
  // This row exists for every hour, so the table keeps its first line during a scrub.
  const rows = [
    {
      label: t('conditions.details.airQuality.usEpaAqi'),
      value: scoreText(hour?.reading?.aqi?.valueText, index?.scaleMaximum),
    },
  ];
  // Needs both the local index and a local reading for this hour. An index without a name still
  // gets its row, labelled as unavailable.
  if (localIndex && hour?.localReading)
    rows.push({
      label: localIndex.nameText || t('conditions.details.unavailable'),
      value: scoreText(hour.localReading.aqi?.valueText, localIndex.scaleMaximum),
    });
  return <ConditionValueTable wraps="label" rows={rows} />;
}

/**
 * Kinds may repeat or be null, so the position is part of each key. The null check on the kind
 * keeps a pollutant of unknown kind from matching a dominant kind that is null as well.
 */
export function AirQualityPollutants({ hour }: HourProps) {
  const { t } = useTranslation();
  const pollutants = hour ? orderedPollutants(hour) : [];
  if (pollutants.length === 0) return null;
  const unavailable = t('conditions.details.unavailable');
  return (
    <VStack>
      <Text variant="caption2/emphasized" color="secondary" textTransform="uppercase" spacingBottom="1">
        {t('conditions.details.airQuality.pollutants')}
      </Text>
      {pollutants.map(({ kind, kindText, concentration }, position) => (
        <Fragment key={`${kind}-${position}`}>
          {position > 0 && <CardDivider />}
          <ValueRow
            label={kindText || unavailable}
            value={measurementText(concentration, (value, unit) => `${value} ${unit}`) ?? unavailable}
            dominant={kind !== null && kind === hour?.reading?.dominantPollutantKind}
          />
        </Fragment>
      ))}
    </VStack>
  );
}

function ValueRow({ label, value, dominant = false }: { label: string; value: string; dominant?: boolean }) {
  const { t } = useTranslation();
  const { fontScale } = useFontScale();
  // At a scale of 1 the name and badge share a line, at 1.3 the badge may wrap below the name, and
  // at 1.5 the name moves above the line of badge and value.
  const isStacked = fontScale >= STACKED_FONT_SCALE;
  // At the normal size a long name wraps beside the badge. Enlarged, it needs the width, and the badge moves below.
  const wrapsBadge = fontScale > 1 && !isStacked;
  const dominantText = t('conditions.details.airQuality.dominant');
  // Built once and placed at one of two spots below, depending on `isStacked`.
  const name = (
    <Text variant="label2" flexShrink="1">
      {label}
    </Text>
  );
  // Laid out in every row, so that nothing shifts when a scrub reaches an hour with another dominant pollutant.
  const badge = (
    <Badge
      variant="primary"
      size="xs"
      alignSelf="center"
      aria-hidden={!dominant}
      style={!dominant && styles.hidden}
    >
      {dominantText}
    </Badge>
  );
  // The spoken label names the dominant pollutant just where it applies, although the badge is
  // laid out in each row. Beside the value, the name gives way and wraps. Once stacked, the badge
  // keeps its width and the value wraps instead.
  return (
    <SpokenView accessibilityLabel={[label, dominant && dominantText, value].filter(Boolean).join(', ')}>
      <VStack minHeight={VALUE_ROW_MIN_HEIGHT} justifyContent="center" gap="1" spacingVertical="2">
        {isStacked && name}
        <HStack alignItems={wrapsBadge ? 'flex-start' : 'center'} gap="3">
          <HStack
            flexWrap={wrapsBadge ? 'wrap' : undefined}
            flexShrink={isStacked ? '0' : '1'}
            alignItems="center"
            columnGap="2"
          >
            {!isStacked && name}
            {badge}
          </HStack>
          <Box flexGrow="1" flexShrink={isStacked ? '1' : '0'} maxWidth="100%">
            <Text variant="label2" color="secondary" textAlign="right">
              {value}
            </Text>
          </Box>
        </HStack>
      </VStack>
    </SpokenView>
  );
}

/**
 * Opacity hides the badge but keeps its space, which removing it from the layout would not.
 */
const styles = StyleSheet.create({ hidden: { opacity: 0 } });
