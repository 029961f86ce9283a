/*
 * Splits the days into the parts of the moon view. The first day feeds the hero, while the days
 * with a phase decide whether the phase list and the grid appear. Either part can be absent
 * without the other, and the empty card shows only when both are.
 */
import type { DetailsDay } from '@/graphql/documents/condition-details';
import { useTranslation } from '@/i18n';
import { VStack } from '@packages/design-system';
import { buildMoonPhaseSpans, hasMoonPhase, resolveMoonArtwork } from '../../moon-artwork';
import { EmptyCard } from '../states/empty-card';
import { MOON_HERO_SIZE, MoonHero } from './moon-hero';
import { MoonPhasesCard } from './moon-phases-card';
import { NextDaysCard } from './next-days-card';

type MoonDetailsViewProps = {
  /** Starting with today. */
  days: readonly (DetailsDay | null)[];
  timeZone?: string;
  isSouthernHemisphere?: boolean;
};

export function MoonDetailsView({ days, timeZone, isSouthernHemisphere = false }: MoonDetailsViewProps) {
  const { t } = useTranslation();
  // Today is found by position alone. An empty list or a null first entry leaves out the hero.
  const [today] = days;
  const art = today?.moonPhaseText ? resolveMoonArtwork(today) : null;
  // The filter also drops null days and so gives the grid its non-null phase text. The spans are
  // built from the full list instead.
  const phasedDays = days.filter((day) => hasMoonPhase(day));
  if (!art && phasedDays.length === 0)
    return <EmptyCard minHeight={MOON_HERO_SIZE} text={t('conditions.details.moon.unavailable')} />;

  return (
    <VStack gap="5">
      {today && art && <MoonHero day={today} art={art} southernHemisphere={isSouthernHemisphere} />}
      {phasedDays.length > 0 && (
        <VStack gap="2.5">
          <MoonPhasesCard spans={buildMoonPhaseSpans(days)} southernHemisphere={isSouthernHemisphere} />
          <NextDaysCard days={phasedDays} timeZone={timeZone} southernHemisphere={isSouthernHemisphere} />
        </VStack>
      )}
    </VStack>
  );
}
