import { memo } from 'react';
import { type AccessibilityActionEvent, View } from 'react-native';
import type { Hour } from '@/graphql/documents/forecast';
import { useTranslation } from '@/i18n';
import { buildHourlyTileAccessibilityLabel, hourlyPrecipPercentText, isSunEvent } from '@/weather/card-texts';
import { createStyles, fittingFontSize, Icon, SpokenView, Text, withAlpha } from '@packages/design-system';
import { typography } from '@packages/design-system/theme/typography';
import type { PageDirection } from './scroll-layout';
import { normalizeSunLabel, sunLabelLineCount } from './tile-texts';

type HourlyScrollTileProps = {
  hour: Hour;
  tileWidth: number;
  minHeight: number;
  fontScale: number;
  isFirst: boolean;
  isLast: boolean;
  /** Called by the tile's accessibility actions. */
  scrollByPage: (direction: PageDirection) => void;
};

const pageActions: Record<string, PageDirection> = { pageEarlier: -1, pageLater: 1 };

const { caption1, title4 } = typography;
/** Both sides together. */
const TEXT_INSET = 4;

export const HourlyScrollTile = memo(function HourlyScrollTile({
  hour,
  tileWidth,
  minHeight,
  fontScale,
  isFirst,
  isLast,
  scrollByPage,
}: HourlyScrollTileProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const actions = [
    !isFirst && { name: 'pageEarlier', label: t('comingUp.hourlyScrollEarlierLabel') },
    !isLast && { name: 'pageLater', label: t('comingUp.hourlyScrollLaterLabel') },
  ];
  const precipitation = isSunEvent(hour) ? null : hourlyPrecipPercentText(hour);
  const time = hour.timeText ?? '';
  const textWidth = tileWidth - TEXT_INSET;
  return (
    <SpokenView
      accessibilityLabel={buildHourlyTileAccessibilityLabel(hour, t)}
      accessibilityActions={actions.filter((action) => action !== false)}
      onAccessibilityAction={({ nativeEvent }: AccessibilityActionEvent) => {
        const direction = pageActions[nativeEvent.actionName];
        if (direction) scrollByPage(direction);
      }}
      style={[styles.tile, { width: tileWidth, minHeight }]}
    >
      <View style={styles.precipitation}>
        {precipitation && (
          <Text variant="caption2" color="info" textAlign="center" numberOfLines={1} style={styles.figures}>
            {precipitation}%
          </Text>
        )}
      </View>
      <Icon name={hour.conditionIconName ?? ''} variant="multicolor" size="lg" aria-hidden />
      {isSunEvent(hour) ? (
        <SunLabel label={hour.conditionText || hour.conditionIconName || ''} {...{ textWidth, fontScale }} />
      ) : (
        <Text variant="title4" textAlign="center" numberOfLines={1} style={styles.figures}>
          {hour.temperature?.valueText && t('common.temperatureValue', { value: hour.temperature.valueText })}
        </Text>
      )}
      <Text
        variant="caption1"
        color="secondary"
        textAlign="center"
        numberOfLines={1}
        style={{ fontSize: fittingFontSize(time, caption1.fontSize, textWidth / fontScale) }}
      >
        {time}
      </Text>
    </SpokenView>
  );
});

type SunLabelProps = { label: string; textWidth: number; fontScale: number };

function SunLabel({ label, textWidth, fontScale }: SunLabelProps) {
  const styles = useStyles();
  const text = normalizeSunLabel(label);
  const lines = sunLabelLineCount(text, true);
  return (
    <View style={[styles.sunLabel, { minHeight: title4.lineHeight * fontScale }]}>
      <Text
        variant="title4"
        textAlign="center"
        numberOfLines={lines}
        adjustsFontSizeToFit
        android_hyphenationFrequency="full"
        width={textWidth}
        style={
          lines === 2
            ? styles.twoLines
            : { fontSize: fittingFontSize(text, title4.fontSize, textWidth / fontScale) }
        }
      >
        {text}
      </Text>
    </View>
  );
}

const useStyles = createStyles((theme) => ({
  tile: {
    alignItems: 'center',
    justifyContent: 'flex-end',
    rowGap: 2,
    paddingTop: 14,
    paddingBottom: 10,
    borderRadius: theme.borderRadius.sm,
    backgroundColor: withAlpha(theme.colors.foreground.primary, 0.08),
  },
  // Keeps the icons aligned whether or not a probability is shown.
  precipitation: { minHeight: 14 },
  figures: { fontVariant: ['tabular-nums'] },
  sunLabel: { justifyContent: 'center' },
  // Two lines in the height of one.
  twoLines: { fontSize: 10, lineHeight: title4.lineHeight / 2 },
}));
