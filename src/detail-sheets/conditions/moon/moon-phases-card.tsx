/*
 * Lists the moon phases as rows of icon, name and date. Each span of days is first turned into one
 * date label, which is then both shown and spoken. Name and date wrap onto separate lines when
 * they don't fit side by side.
 */
import { type Translate, useTranslation } from '@/i18n';
import { Card, HStack, SpokenView, Text } from '@packages/design-system';
import { MoonPhaseIcon, type MoonPhaseSpan } from '../../moon-artwork';

/** A span's date or date range. Falls back to its start date when the text of either end is missing. */
function spanDateLabel(t: Translate, span: MoonPhaseSpan): string {
  // An empty end text means that the end is unknown, so even a span of several days is then
  // treated as a single date.
  const { startsToday, dayCount, startDateText, startMonthDayText: start, endMonthDayText: end } = span;
  const isRange = dayCount > 1 && end !== '';
  // A span of three days from today that ends on "Apr 17" gives the range text with that end. With
  // one day, or no end text, it is just "today".
  if (startsToday)
    return isRange ? t('conditions.details.moon.rangeFromToday', { end }) : t('conditions.details.today');
  // A later span needs both ends for a range. Without the start's short text it falls through to
  // the full start date, and without that to the "unavailable" text.
  if (isRange && start) return t('conditions.details.moon.range', { start, end });
  return startDateText || t('conditions.details.unavailable');
}

type MoonPhasesCardProps = { spans: MoonPhaseSpan[]; southernHemisphere: boolean };

/** The coming phases, each with the days that it lasts. */
export function MoonPhasesCard({ spans, southernHemisphere }: MoonPhasesCardProps) {
  const { t } = useTranslation();
  // A span without a start time is keyed by its position in the list.
  return (
    <Card width="100%" spacing="3" rowGap="2.5">
      {spans.map((span, index) => {
        const date = spanDateLabel(t, span);
        return (
          <SpokenView
            key={span.startTime ?? index}
            accessibilityLabel={t('conditions.details.moon.phaseAccessibilityLabel', {
              phase: span.text,
              date,
            })}
          >
            <HStack gap="2" spacingVertical="1" alignItems="center">
              <MoonPhaseIcon name={span.iconName} size={32} southernHemisphere={southernHemisphere} />
              <HStack
                flex="1"
                flexWrap="wrap"
                alignItems="center"
                justifyContent="space-between"
                columnGap="2"
                rowGap="0.5"
              >
                <Text variant="label2" flexShrink="1">
                  {span.text}
                </Text>
                <Text variant="label2" color="secondary" flexShrink="1">
                  {date}
                </Text>
              </HStack>
            </HStack>
          </SpokenView>
        );
      })}
    </Card>
  );
}
