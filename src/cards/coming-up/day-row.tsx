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
import { StyleSheet } from 'react-native-unistyles';
import { scheduleOnRN } from 'react-native-worklets';
import { useTranslation } from '@/i18n';
import { buildDayRowAccessibilityLabel } from '@/weather/card-texts';
import { ANIMATION_DURATION, Icon, Pressable, SpokenView, Text } from '@design-system';
import { HourlyScroll } from '../shared/hourly-scroll';
import type { ComingDay, TemperatureRange } from './coming-days';
import { DayConditions } from './day-conditions';
import { ICON_BOX, type RowLayout } from './row-layout';

type DayRowProps = Pick<ComingDay, 'day' | 'hours'> & {
  isExpanded: boolean;
  /** Opens and closes the row. Absent for a day that has nothing more to show. */
  onPress?: () => void;
  range: TemperatureRange;
  layout: RowLayout;
  testID: string;
};

export function DayRow({ day, hours, isExpanded, onPress, range, layout, testID }: DayRowProps) {
  const { progress, isContentShown } = useDisclosure(isExpanded);
  const fade = useAnimatedStyle(() => ({
    opacity: interpolate(progress.get(), [0, 0.25], [1, 0], Extrapolation.CLAMP),
  }));
  const { compact, dayWidth } = layout;
  const isNameAlone = isExpanded || compact;
  return (
    <View style={styles.row}>
      <RowHeader day={day} isExpanded={isExpanded} onPress={onPress} testID={testID}>
        <View style={styles.chevron}>{onPress && <Chevron progress={progress} />}</View>
        <Text
          variant="label2/emphasized"
          numberOfLines={isNameAlone ? undefined : 1}
          style={isNameAlone ? styles.nameAlone : { width: dayWidth }}
        >
          {day.dayText}
        </Text>
        {!isExpanded && (
          <Animated.View style={[styles.conditions, compact && styles.secondLine, fade]}>
            <DayConditions day={day} range={range} layout={layout} />
          </Animated.View>
        )}
      </RowHeader>
      {isContentShown && (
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

/** From 0 for a closed row to 1 for an open one. The content stays until the row has closed. */
function useDisclosure(isExpanded: boolean) {
  const progress = useSharedValue(isExpanded ? 1 : 0);
  const [isContentShown, setIsContentShown] = useState(isExpanded);
  if (isExpanded && !isContentShown) setIsContentShown(true);

  const wasExpanded = useRef(isExpanded);
  useEffect(() => {
    if (wasExpanded.current === isExpanded) return;
    wasExpanded.current = isExpanded;
    progress.set(
      withTiming(isExpanded ? 1 : 0, { duration: ANIMATION_DURATION.normal }, (hasFinished) => {
        if (hasFinished && !isExpanded) scheduleOnRN(setIsContentShown, false);
      }),
    );
  }, [isExpanded, progress]);

  return { progress, isContentShown };
}

type RowHeaderProps = Pick<DayRowProps, 'day' | 'isExpanded' | 'onPress' | 'testID'> & {
  children: ReactNode;
};

function RowHeader({ day, isExpanded, onPress, testID, children }: RowHeaderProps) {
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
  const turn = useAnimatedStyle(() => ({ transform: [{ rotate: `${progress.get() * -180}deg` }] }));
  return (
    <Animated.View style={turn}>
      <Icon name="ChevronDown" size="sm" color="secondary" allowFontScaling={false} aria-hidden />
    </Animated.View>
  );
}

const HEADER_PADDING = 8;
/** More than any day has to say, even in large text. */
const EXPANDED_MAX_HEIGHT = 600;

function OpenContent({ progress, children }: Progress & { children: ReactNode }) {
  const unfold = useAnimatedStyle(() => ({
    maxHeight: progress.get() * EXPANDED_MAX_HEIGHT,
    // Takes the place of the space below the header, little by little, so that nothing jumps.
    marginTop: progress.get() * -HEADER_PADDING,
    opacity: interpolate(progress.get(), [0.5, 1], [0, 1], Extrapolation.CLAMP),
  }));
  return <Animated.View style={[styles.content, unfold]}>{children}</Animated.View>;
}

const styles = StyleSheet.create((theme) => ({
  row: { overflow: 'hidden' },
  header: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 8,
    rowGap: 4,
    // An open row has no icon, but its name stays where it was.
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
