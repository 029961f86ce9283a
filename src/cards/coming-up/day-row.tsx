import { type ReactNode, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import type { Day, Hour } from '@/graphql/documents/forecast';
import { useTranslation } from '@/i18n';
import { buildDayRowAccessibilityLabel } from '@/weather/card-texts';
import { ANIMATION_DURATION, createStyles, Icon, Pressable, SpokenView, Text } from '@packages/design-system';
import { HourlyScroll } from '../shared/hourly-scroll';
import type { TemperatureRange } from './coming-days';
import { DayConditions } from './day-conditions';
import { ICON_BOX, type RowLayout } from './row-layout';

type DayRowProps = TemperatureRange & {
  forecast: Day;
  hours: Hour[];
  isExpanded: boolean;
  /** False for a static row, which has no chevron and takes no press. */
  expandable: boolean;
  onPress: () => void;
  layout: RowLayout;
  testID: string;
};

export function DayRow({
  forecast: day,
  hours,
  isExpanded,
  expandable,
  onPress,
  allMin,
  allMax,
  layout,
  testID,
}: DayRowProps) {
  const styles = useStyles();
  const isOpen = expandable && isExpanded;
  const { progress, isContentMounted } = useDisclosure(isOpen);
  const fade = useAnimatedStyle(() => ({
    opacity: interpolate(progress.get(), [0, 0.25], [1, 0], Extrapolation.CLAMP),
  }));
  const { compact, dayWidth } = layout;
  const isNameAlone = isOpen || compact;
  return (
    <View style={styles.row}>
      <RowHeader day={day} isExpanded={isOpen} onPress={expandable ? onPress : undefined} testID={testID}>
        <View style={styles.chevron}>{expandable && <Chevron progress={progress} />}</View>
        <Text
          variant="label2/emphasized"
          numberOfLines={isNameAlone ? undefined : 1}
          style={isNameAlone ? styles.nameAlone : { width: dayWidth }}
        >
          {day.dayText}
        </Text>
        {!isOpen && (
          <Animated.View style={[styles.conditions, compact && styles.secondLine, fade]}>
            <DayConditions day={day} range={{ allMin, allMax }} layout={layout} />
          </Animated.View>
        )}
      </RowHeader>
      {isContentMounted && (
        <OpenContent progress={progress}>
          {day.headlineText && (
            <Text variant="body1" style={styles.headline}>
              {day.headlineText}
            </Text>
          )}
          {hours.length > 0 && <HourlyScroll hours={hours} cardPadding={0} />}
        </OpenContent>
      )}
    </View>
  );
}

/** `progress` runs from 0 (closed) to 1 (open). The content stays mounted until the closing animation ends. */
function useDisclosure(isExpanded: boolean) {
  const progress = useSharedValue(isExpanded ? 1 : 0);
  const [isContentMounted, setIsContentMounted] = useState(isExpanded);
  if (isExpanded && !isContentMounted) setIsContentMounted(true);

  const wasExpanded = useRef(isExpanded);
  useEffect(() => {
    if (wasExpanded.current === isExpanded) return;
    wasExpanded.current = isExpanded;
    progress.set(
      withTiming(isExpanded ? 1 : 0, { duration: ANIMATION_DURATION.normal }, (hasFinished) => {
        if (hasFinished && !isExpanded) scheduleOnRN(setIsContentMounted, false);
      }),
    );
  }, [isExpanded, progress]);

  return { progress, isContentMounted };
}

type RowHeaderProps = Pick<DayRowProps, 'isExpanded' | 'testID'> & {
  day: Day;
  onPress?: () => void;
  children: ReactNode;
};

function RowHeader({ day, isExpanded, onPress, testID, children }: RowHeaderProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const label = buildDayRowAccessibilityLabel(day, t);
  if (!onPress)
    return (
      <SpokenView accessibilityLabel={label} testID={testID} style={styles.header}>
        {children}
      </SpokenView>
    );
  const [state, hint] = isExpanded
    ? (['comingUp.dayRowAccessibilityExpanded', 'comingUp.dayRowAccessibilityCollapseHint'] as const)
    : (['comingUp.dayRowAccessibilityCollapsed', 'comingUp.dayRowAccessibilityExpandHint'] as const);
  return (
    <Pressable
      onPress={onPress}
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={t(hint)}
      accessibilityValue={{ text: t(state) }}
      accessibilityState={{ expanded: isExpanded }}
      testID={testID}
      style={[styles.header, isExpanded && styles.openHeader]}
    >
      {children}
    </Pressable>
  );
}

type Progress = { progress: SharedValue<number> };

function Chevron({ progress }: Progress) {
  const rotation = useAnimatedStyle(() => ({ transform: [{ rotate: `${progress.get() * -180}deg` }] }));
  return (
    <Animated.View style={rotation}>
      <Icon name="ChevronDown" size="sm" color="secondary" allowFontScaling={false} aria-hidden />
    </Animated.View>
  );
}

const HEADER_PADDING = 8;
/** Above the height of any day's content, even in large text. */
const EXPANDED_MAX_HEIGHT = 600;

function OpenContent({ progress, children }: Progress & { children: ReactNode }) {
  const styles = useStyles();
  const expansion = useAnimatedStyle(() => ({
    maxHeight: progress.get() * EXPANDED_MAX_HEIGHT,
    // Gradually cancels the header's bottom padding, so that nothing jumps.
    marginTop: progress.get() * -HEADER_PADDING,
    opacity: interpolate(progress.get(), [0.5, 1], [0, 1], Extrapolation.CLAMP),
  }));
  return <Animated.View style={[styles.content, expansion]}>{children}</Animated.View>;
}

const useStyles = createStyles((theme) => ({
  row: { overflow: 'hidden' },
  header: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 8,
    rowGap: 4,
    // An open row has no icon, but its name must not move.
    alignContent: 'center',
    minHeight: ICON_BOX.width + 2 * HEADER_PADDING,
    paddingVertical: HEADER_PADDING,
    paddingHorizontal: 12,
  },
  openHeader: { borderTopWidth: 0.5, borderTopColor: theme.colors.line.accent },
  chevron: { width: 16, alignItems: 'center' },
  nameAlone: { flex: 1 },
  conditions: { flex: 1, flexDirection: 'row', alignItems: 'center', columnGap: 8 },
  secondLine: { flexBasis: '100%', paddingLeft: 24 },
  content: {
    overflow: 'hidden',
    paddingBottom: 12,
    borderBottomWidth: 0.5,
    borderBottomColor: theme.colors.line.accent,
  },
  headline: { marginTop: -4, paddingLeft: 36, paddingRight: 12 },
}));
