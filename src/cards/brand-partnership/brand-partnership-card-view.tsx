import { StyleSheet, View } from 'react-native';
import { Box, HStack, Icon, Image, Pressable, Text, themes } from '@packages/design-system';
import { campaign, pickCopy, type TimeOfDay } from './campaign';
import type { Verdict } from './verdict';

type BrandPartnershipCardViewProps = {
  verdict: Verdict;
  night: boolean;
  onPress: () => void;
  onDismiss: () => void;
};

// The campaign looks the same in both themes.
const BLACK = '#000000';
const bubbles = {
  day: { fill: 'rgba(255, 255, 255, 0.9)', textColor: BLACK },
  night: { fill: 'rgba(0, 0, 0, 0.9)', textColor: '#ffffff' },
};
const { spectrum } = themes.dark.colors;
const textScaling = { maxFontSizeMultiplier: 1.25 };

export function BrandPartnershipCardView({
  verdict,
  night,
  onPress,
  onDismiss,
}: BrandPartnershipCardViewProps) {
  // pickCopy reads today's date, which the React Compiler would cache with its arguments.
  'use no memo';
  const timeOfDay = night ? 'night' : 'day';
  const quip = pickCopy(timeOfDay, verdict);
  const { sponsorName, headers, headshotCutout, tierColors } = campaign;
  const header = headers[timeOfDay];
  return (
    <View style={styles.frame}>
      <Pressable
        testID="brand-partnership-card"
        accessibilityRole="button"
        accessibilityLabel={`${header}. ${quip} ${sponsorName}`}
        onPress={onPress}
        style={[styles.card, { backgroundColor: spectrum[tierColors[verdict]] }]}
      >
        <Text
          variant="caption2/emphasized"
          textTransform="uppercase"
          dangerouslySetColor={BLACK}
          {...textScaling}
          style={styles.header}
        >
          {header}
        </Text>
        <SpeechBubble timeOfDay={timeOfDay}>{quip}</SpeechBubble>
        <HStack width="100%" alignItems="center" gap="1">
          <Image src={headshotCutout()} accessible={false} width={64} height={64} />
          <Text
            variant="label2/emphasized"
            dangerouslySetColor={BLACK}
            {...textScaling}
            style={styles.sponsor}
          >
            {sponsorName}
          </Text>
        </HStack>
      </Pressable>
      <Pressable
        testID="brand-partnership-dismiss"
        accessibilityRole="button"
        accessibilityLabel="Dismiss"
        onPress={onDismiss}
        style={styles.dismiss}
      >
        <Icon name="Cross" size="sm" dangerouslySetColor={BLACK} {...textScaling} aria-hidden />
      </Pressable>
    </View>
  );
}

function SpeechBubble({ timeOfDay, children }: { timeOfDay: TimeOfDay; children: string }) {
  const { fill, textColor } = bubbles[timeOfDay];
  return (
    <Box width="100%">
      <Box dangerouslySetBackgroundColor={fill} style={styles.bubble}>
        <Text
          variant="display3/emphasized"
          dangerouslySetColor={textColor}
          {...textScaling}
          style={styles.quip}
        >
          {children}
        </Text>
      </Box>
      <View style={styles.tail}>
        <Box dangerouslySetBackgroundColor={fill} style={styles.tailTip} />
      </View>
    </Box>
  );
}

const styles = StyleSheet.create({
  frame: { width: '100%' },
  card: {
    width: '100%',
    gap: 10,
    paddingTop: 12,
    paddingHorizontal: 12,
    borderRadius: 16,
    overflow: 'hidden',
  },
  header: { minHeight: 32, paddingTop: 9, paddingRight: 44 },
  bubble: { borderRadius: 16, padding: 16 },
  quip: { fontSize: 24, lineHeight: 30, letterSpacing: -0.8 },
  // Clips the rotated square to its bottom corner.
  tail: { width: 26, height: 9, marginLeft: 20, alignItems: 'center', overflow: 'hidden' },
  tailTip: { width: 18, height: 18, marginTop: -12, transform: [{ rotate: '45deg' }] },
  sponsor: { marginLeft: 4, paddingBottom: 12 },
  dismiss: {
    position: 'absolute',
    top: 12,
    right: 12,
    width: 32,
    height: 32,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: '#232a31',
    alignItems: 'center',
    justifyContent: 'center',
  },
});
