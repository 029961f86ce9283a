/*
 * Draws the today card: the place and the current temperature at the top, and a row of coming
 * hours at the bottom. The temperature and the slots are checked together first, and if either
 * falls short the numberless card takes over. One palette, chosen from the background, is handed
 * down to every slot.
 */
import { View } from 'react-native';
import { useTranslation } from '@/i18n';
import { createStyles, HStack, textShadow, VStack } from '@packages/design-system';
import { isTodayCardNumbered, type ShareTodaySlot } from './card-model';
import { SHARE_CARD_TEXT_SHADOW, type ShareCardPalette, shareCardPalette } from './card-palette';
import { CardIcon, CardText, type ShareCardProps, ShareNumberlessCard } from './card-parts';
import { ShareCardFrame } from './share-card-frame';

type ShareTodayCardProps = ShareCardProps & { temperature: string | null; slots: ShareTodaySlot[] };

export function ShareTodayCard({ location, temperature, slots, background }: ShareTodayCardProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  // The check also narrows `temperature` from nullable to a string for the code below. Both hooks
  // stand above it because they must run on every render, whichever card is returned.
  if (!isTodayCardNumbered(temperature, slots))
    return <ShareNumberlessCard location={location} background={background} />;

  const palette = shareCardPalette(background, 'today');
  return (
    <ShareCardFrame background={background} palette={palette}>
      <View>
        <CardText variant="label3" color={palette.text}>
          {location}
        </CardText>
        <CardText
          variant="inherit"
          color={palette.text}
          style={[styles.temperature, palette.textShadow && styles.shadow]}
        >
          {t('common.temperatureValue', { value: temperature })}
        </CardText>
      </View>
      <HStack alignItems="flex-end">
        {slots.map((slot) => (
          <Slot key={slot.key} slot={slot} palette={palette} />
        ))}
      </HStack>
    </ShareCardFrame>
  );
}

/**
 * Slots share the row's width equally. A time too long for its share shrinks to at most 80% of its
 * size, while the other texts keep theirs.
 */
function Slot({ slot, palette }: { slot: ShareTodaySlot; palette: ShareCardPalette }) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <VStack gap="0.5" alignItems="center" style={styles.slot}>
      <CardText
        variant="label4"
        color={palette.precip}
        style={{ opacity: slot.precip ? palette.precipOpacity : 0 }}
      >
        {/* A no-break space keeps the line's height: a browser collapses a plain one. */}
        {slot.precip ?? '\u00A0'}
      </CardText>
      <CardIcon name={slot.iconName} palette={palette} />
      <CardText variant="label2" color={palette.text}>
        {t('common.temperatureValue', { value: slot.temperature })}
      </CardText>
      <CardText
        variant="label4"
        color={palette.text}
        adjustsFontSizeToFit
        minimumFontScale={0.8}
        style={styles.time}
      >
        {slot.time}
      </CardText>
    </VStack>
  );
}

/**
 * The negative margins take the temperature's 92-point line back to 72 points of layout, the font
 * size, so the tall line does not push its neighbours away. `minWidth: 0` lets a slot get narrower
 * than its text.
 */
const useStyles = createStyles((theme) => ({
  temperature: { fontFamily: theme.font['sans-alt'], fontSize: 72, lineHeight: 92, marginVertical: -10 },
  shadow: { ...textShadow(SHARE_CARD_TEXT_SHADOW, 1, 4) },
  slot: { flex: 1, minWidth: 0 },
  time: { opacity: 0.8 },
}));
