/*
 * Draws the promo card: a title, a body, a close button and a row of slides, one per widget size.
 * It keeps no promo state and reports taps through `onAdd` and `onDismiss`. The row measures its
 * own width first, and that width then sets the slide width, the snap offsets, the preview sizes
 * and the button width.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import {
  Box,
  Button,
  Card,
  HStack,
  Icon,
  Image,
  NestedScrollableHost,
  Pressable,
  Text,
  VStack,
} from '@packages/design-system';
import type { WidgetSize } from '../widget-bridge';
import {
  buttonWidthFor,
  previewSize,
  SLIDE_GAP,
  slideWidthFor,
  snapOffsets,
  WIDGET_PROMO_PREVIEW_HEIGHT,
  WIDGET_PROMO_SLIDES,
  type WidgetPromoSlide,
} from './slides';
import { SnappingRow } from './snapping-row';

type OnAdd = (size: WidgetSize) => void;

export function WidgetPromoCardView({ onAdd, onDismiss }: { onAdd: OnAdd; onDismiss: () => void }) {
  const { t } = useTranslation();
  return (
    <Card testID="widget-promo-card" backgroundColor="elevation-1" spacing="3" rowGap="3">
      <HStack alignItems="flex-start" gap="3">
        <VStack flex="1" gap="1">
          <Text variant="title4/emphasized" accessibilityRole="header" aria-level={2}>
            {t('widgetPromo.title')}
          </Text>
          <Text variant="body1" color="secondary">
            {t('widgetPromo.body')}
          </Text>
        </VStack>
        <Pressable
          testID="widget-promo-dismiss"
          accessibilityRole="button"
          accessibilityLabel={t('widgetPromo.close')}
          accessibilityHint={t('widgetPromo.closeHint')}
          onPress={onDismiss}
          borderWidth="thin"
          borderColor="tertiary"
          borderRadius="full"
          style={styles.dismiss}
        >
          <Icon name="Cross" size="sm" maxFontSizeMultiplier={1.25} aria-hidden />
        </Pressable>
      </HStack>
      <SlideTrack onAdd={onAdd} />
    </Card>
  );
}

/**
 * The measured view lies outside the bleed, so `trackWidth` is the width between the card's
 * paddings and not that of the wider scroll view. `snapOffsets` counts on this.
 */
function SlideTrack({ onAdd }: { onAdd: OnAdd }) {
  // Zero means not measured yet. The row waits for a real width, as offsets worked out from zero
  // would be wrong. A later layout change sets the width again and resizes everything.
  const [trackWidth, setTrackWidth] = useState(0);
  const slideWidth = slideWidthFor(trackWidth);
  return (
    <View onLayout={({ nativeEvent }) => setTrackWidth(nativeEvent.layout.width)}>
      {trackWidth > 0 && (
        <NestedScrollableHost style={styles.bleed}>
          <SnappingRow
            snapToOffsets={snapOffsets(WIDGET_PROMO_SLIDES.length, slideWidth, trackWidth)}
            contentContainerStyle={styles.slides}
          >
            {WIDGET_PROMO_SLIDES.map((slide) => (
              <Slide key={slide.size} slide={slide} width={slideWidth} onAdd={onAdd} />
            ))}
          </SnappingRow>
        </NestedScrollableHost>
      )}
    </View>
  );
}

function Slide({ slide, width, onAdd }: { slide: WidgetPromoSlide; width: number; onAdd: OnAdd }) {
  const { t } = useTranslation();
  // The buttons all show the same text, so this label also goes into the accessibility label to
  // tell them apart.
  const label = t(slide.labelKey);
  // Shared by the shadow box and the image so that their size and corners match. A slide of 278
  // leaves 278 - 64 = 214 points, more than the widest preview's 202, so nothing shrinks.
  const frame = previewSize(slide, width);
  return (
    <Box elevation={2} dropShadow="elevation-3" width={width} style={styles.slide}>
      <View style={styles.previewArea}>
        <Box dropShadow="lg" style={frame}>
          <Image src={slide.preview()} contentFit="contain" accessible={false} style={frame} />
        </Box>
      </View>
      <Text variant="label3/emphasized" color="secondary" textAlign="center" style={styles.label}>
        {label}
      </Text>
      <Button
        variant="brand"
        size="md"
        accessibilityLabel={t('widgetPromo.addLabel', { name: label })}
        accessibilityHint={t('widgetPromo.addHint')}
        onPress={() => onAdd(slide.size)}
        // Any larger, a long word breaks in the fixed width.
        maxFontSizeMultiplier={1.7}
        style={{ width: buttonWidthFor(width) }}
      >
        {/* A plain string would be cut off in this fixed width, with large text or in a longer language. */}
        <Text variant="label2/emphasized" color="on-color" textAlign="center" flexShrink="1">
          {t('widgetPromo.add')}
        </Text>
      </Button>
    </Box>
  );
}

/**
 * The negative margins of `bleed` and the paddings of `slides` must stay equal. They cancel out,
 * so the scroll range still ends at the last snap offset: on a track of 372 the content is 3 * 278
 * + 2 * 6 + 24 = 870 wide, the scroll view 396, and the difference is 474.
 */
const styles = StyleSheet.create({
  dismiss: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center' },
  // The slides scroll out to the card's edges, and the scroll view must not clip their shadows.
  bleed: { marginHorizontal: -12, marginVertical: -16 },
  slides: { paddingHorizontal: 12, paddingVertical: 16, gap: SLIDE_GAP },
  slide: { alignItems: 'center', gap: 12, paddingBottom: 16, borderRadius: 18 },
  previewArea: { height: WIDGET_PROMO_PREVIEW_HEIGHT, justifyContent: 'flex-end' },
  // Grows, so that the buttons line up when one label wraps.
  label: { flexGrow: 1, paddingHorizontal: 12 },
});
