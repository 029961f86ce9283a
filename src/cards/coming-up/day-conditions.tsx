import { View } from 'react-native';
import { useUnitsPreference } from '@/core/units';
import type { Day } from '@/graphql/documents/forecast';
import { useTranslation } from '@/i18n';
import { dailyPrecipPercentText } from '@/weather/card-texts';
import { createStyles, Icon, Text } from '@packages/design-system';
import type { TemperatureRange } from './coming-days';
import { layOutRangeBar } from './range-bar';
import { ICON_BOX, precipitationFontSize, type RowLayout, TEMPERATURE_GAP } from './row-layout';

type DayConditionsProps = { day: Day; range: TemperatureRange; layout: RowLayout };

/** A day's icon, precipitation probability and temperature range. */
export function DayConditions({ day, range, layout }: DayConditionsProps) {
  const styles = useStyles();
  const { compact, iconBlockWidth, tempFontSize, tempSlotWidth, trackWidth } = layout;
  const precipitation = dailyPrecipPercentText(day);
  const numberWidth = compact && !trackWidth ? undefined : tempSlotWidth;
  const columnGap = trackWidth ? TEMPERATURE_GAP.withTrack : TEMPERATURE_GAP.alone;
  return (
    <>
      <View style={[styles.condition, { width: iconBlockWidth }]}>
        <View style={styles.icon}>
          <Icon
            name={day.conditionIconName ?? ''}
            variant="multicolor"
            size="md"
            maxFontSizeMultiplier={ICON_BOX.width / 24}
            aria-hidden
          />
        </View>
        {precipitation && (
          <Text
            variant="label2"
            color="info"
            numberOfLines={1}
            flexShrink="0"
            style={[styles.figures, { fontSize: precipitationFontSize(precipitation) }]}
          >
            {precipitation}%
          </Text>
        )}
      </View>
      <View style={[styles.temperatures, { columnGap }, compact && trackWidth > 0 && styles.stretched]}>
        <Temperature text={day.lowTemperature?.valueText} fontSize={tempFontSize} width={numberWidth} />
        {trackWidth > 0 && (
          <View style={[styles.track, compact ? styles.stretched : { width: trackWidth }]}>
            <RangeBar day={day} range={range} />
          </View>
        )}
        <Temperature
          text={day.highTemperature?.valueText}
          fontSize={tempFontSize}
          width={numberWidth}
          isHigh
        />
      </View>
    </>
  );
}

type TemperatureProps = { text?: string | null; fontSize: number; width?: number; isHigh?: boolean };

function Temperature({ text, fontSize, width, isHigh = false }: TemperatureProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <Text
      variant={isHigh ? 'label2/emphasized' : 'label2'}
      color={isHigh ? 'primary' : 'secondary'}
      textAlign={isHigh ? 'left' : 'right'}
      numberOfLines={1}
      width={width}
      style={[styles.figures, { fontSize }]}
    >
      {text && t('common.temperatureValue', { value: text })}
    </Text>
  );
}

function RangeBar({ day, range }: Pick<DayConditionsProps, 'day' | 'range'>) {
  const styles = useStyles();
  const { resolvedUnitSystem } = useUnitsPreference();
  const bar = layOutRangeBar(day, range, resolvedUnitSystem);
  if (!bar) return null;
  const { start, length, color } = bar;
  return (
    <>
      <View style={{ flex: start }} />
      <View style={[styles.bar, { flex: length, backgroundColor: color }]} />
      <View style={{ flex: 100 - start - length }} />
    </>
  );
}

const useStyles = createStyles((theme) => ({
  condition: { flexDirection: 'row', alignItems: 'center', columnGap: ICON_BOX.gap, flexShrink: 0 },
  icon: { width: ICON_BOX.width, height: ICON_BOX.width, alignItems: 'center', justifyContent: 'center' },
  temperatures: { flexDirection: 'row', alignItems: 'center', marginLeft: 'auto' },
  stretched: { flex: 1 },
  figures: { fontVariant: ['tabular-nums'] },
  track: {
    flexDirection: 'row',
    height: 8,
    overflow: 'hidden',
    borderRadius: theme.borderRadius.full,
    backgroundColor: theme.colors.background['elevation-0'],
  },
  // The bar of the warmest day can start at the track's very end.
  bar: { minWidth: 8, borderRadius: theme.borderRadius.full },
}));
