/*
 * Draws the five-day card as four side-by-side columns: day, icon, low and high. Nothing but equal
 * cell heights and equal gaps ties a day's four cells together, so both must stay the same in each
 * column. When the rows are incomplete, the numberless card is drawn instead.
 */
import type { ReactNode } from 'react';
import { useTranslation } from '@/i18n';
import { Box, HStack, VStack } from '@packages/design-system';
import { isFiveDayCardNumbered, type ShareFiveDayRow } from './card-model';
import { shareCardPalette } from './card-palette';
import { CARD_ICON_SIZE, CardIcon, CardText, type ShareCardProps, ShareNumberlessCard } from './card-parts';
import { ShareCardFrame } from './share-card-frame';

const DAY_WIDTH = 48;
const TEMPERATURE_WIDTH = 40;

export function ShareFiveDayCard({
  location,
  rows,
  background,
}: ShareCardProps & { rows: ShareFiveDayRow[] }) {
  const { t } = useTranslation();
  // Four rows are already too few. This return has to stay below the hook, which must run on every
  // render.
  if (!isFiveDayCardNumbered(rows))
    return <ShareNumberlessCard location={location} background={background} />;

  const palette = shareCardPalette(background, '5day');
  const color = palette.text;
  // Renders one column. The fixed height, that of an icon, keeps a row level across columns whose
  // texts differ in size.
  const cells = (renderCell: (row: ShareFiveDayRow) => ReactNode) =>
    rows.map((row) => (
      <Box key={row.key} height={CARD_ICON_SIZE} justifyContent="center">
        {renderCell(row)}
      </Box>
    ));

  return (
    <ShareCardFrame background={background} palette={palette}>
      <CardText variant="label2" color={color}>
        {location}
      </CardText>
      {/* Column by column, so that "H 104°" or a long prefix widens its column instead of losing digits. */}
      <HStack gap="1" justifyContent="space-between">
        <VStack gap="2" minWidth={DAY_WIDTH} flexShrink="1">
          {cells(({ label }) => (
            <CardText
              variant="caption2/emphasized"
              textTransform="uppercase"
              color={color}
              adjustsFontSizeToFit
            >
              {label}
            </CardText>
          ))}
        </VStack>
        <VStack gap="2">
          {cells(({ iconName }) => (
            <CardIcon name={iconName} palette={palette} />
          ))}
        </VStack>
        <VStack gap="2" minWidth={TEMPERATURE_WIDTH}>
          {cells(({ low }) => (
            <TemperatureLabel prefix={t('share.card.lowPrefix')} value={low} color={color} />
          ))}
        </VStack>
        <VStack gap="2" minWidth={TEMPERATURE_WIDTH}>
          {cells(({ high }) => (
            <TemperatureLabel prefix={t('share.card.highPrefix')} value={high} color={color} />
          ))}
        </VStack>
      </HStack>
    </ShareCardFrame>
  );
}

function TemperatureLabel({ prefix, value, color }: { prefix: string; value: string; color: string }) {
  const { t } = useTranslation();
  // `CardText` sets one line first and spreads its props afterwards, so the explicit `undefined`
  // lifts that limit from the nested spans. The outer text still holds the whole label to one
  // line.
  const span = { color, numberOfLines: undefined };
  return (
    <CardText variant="label3/emphasized" color={color}>
      {prefix}
      <CardText variant="label2" {...span}>
        {' '}
      </CardText>
      <CardText variant="label3" {...span}>
        {t('common.temperatureValue', { value })}
      </CardText>
    </CardText>
  );
}
