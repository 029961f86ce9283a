/*
 * Lays out the details of whichever condition the parent has selected. The response and its query
 * state come from context through useConditionData, so this must be rendered inside a
 * ConditionDataProvider. A menu choice goes up to the parent and comes back as a new
 * selectedCondition, while a tab tap stays here; the resulting day reaches both the summary and
 * the condition's view.
 */
import { type ReactNode, useState } from 'react';
import { PixelRatio, StyleSheet } from 'react-native';
import { logConditionDayTap, logConditionMenuSelectTap } from '@/analytics';
import { RenderBoundary } from '@/weather/render-boundary';
import { Box, LorixGestureProvider, Sheet, useTheme, VStack } from '@packages/design-system';
import type { ConditionDay, ConditionDetailType } from '../condition-types';
import { useConditionData } from './condition-data';
import { CONDITIONS } from './conditions';
import { DayTabs } from './day-tabs';
import { DetailsHeader } from './details-header';

type ConditionDetailsSheetViewProps = {
  /**
   * Controlled by the parent: unless onConditionChange leads to a new value here, a menu choice
   * does no more than return to today.
   */
  selectedCondition: ConditionDetailType;
  onConditionChange: (condition: ConditionDetailType) => void;
  onClose: () => void;
  defaultMenuOpen?: boolean;
  renderSummary?: (condition: ConditionDetailType, day: ConditionDay) => ReactNode;
  renderAboutThisData?: (condition: ConditionDetailType) => ReactNode;
};

/** The layout of the details: menu, day tabs and a scrolling column. Owns the selected day and fetches nothing. */
export const ConditionDetailsSheetView = (props: ConditionDetailsSheetViewProps) => (
  <LorixGestureProvider>
    <ConditionDetailsContent {...props} />
  </LorixGestureProvider>
);

function ConditionDetailsContent({
  selectedCondition,
  onConditionChange,
  onClose,
  defaultMenuOpen,
  renderSummary,
  renderAboutThisData,
}: ConditionDetailsSheetViewProps) {
  const { spacing } = useTheme();
  const data = useConditionData();
  // Renamed with a capital letter, because JSX would take a lowercase view for a built-in element.
  const { view: View, showsAllDays } = CONDITIONS[selectedCondition];
  const [selectedDay, setSelectedDay] = useState<ConditionDay>('today');

  function selectCondition(condition: ConditionDetailType) {
    // Choosing the current condition again is not logged, but it still returns to today.
    if (condition !== selectedCondition) logConditionMenuSelectTap(condition);
    // React batches this with the parent's update, so the new condition does not first appear with
    // the old day.
    setSelectedDay('today');
    onConditionChange(condition);
  }

  function selectDay(day: ConditionDay) {
    // A second tap on the selected tab is neither logged nor does it set state.
    if (day === selectedDay) return;
    logConditionDayTap(selectedCondition, day);
    setSelectedDay(day);
  }

  // Whole device pixels keep the gaps between a chart's bars even.
  const paddingHorizontal = PixelRatio.roundToNearestPixel(spacing['4']);
  return (
    <Sheet floating={false} edges={['top']} style={styles.fill}>
      <Box pointerEvents="box-none" style={styles.navigation}>
        <DetailsHeader
          condition={selectedCondition}
          defaultMenuOpen={defaultMenuOpen}
          onSelect={selectCondition}
          onClose={onClose}
        />
        {!showsAllDays && <DayTabs selectedDay={selectedDay} onSelect={selectDay} />}
      </Box>
      {/* Keyed, so that another condition starts at the top. */}
      <Sheet.Content key={selectedCondition} style={styles.fill}>
        <VStack gap="4" spacingTop="4" style={{ paddingHorizontal }}>
          <RenderBoundary name="conditionSummary">
            {renderSummary?.(selectedCondition, selectedDay)}
          </RenderBoundary>
          <RenderBoundary name={selectedCondition}>
            <View {...data} selectedDay={selectedDay} />
          </RenderBoundary>
          <RenderBoundary name="aboutThisData">{renderAboutThisData?.(selectedCondition)}</RenderBoundary>
        </VStack>
      </Sheet.Content>
    </Sheet>
  );
}

/**
 * Later siblings paint over earlier ones, so the navigation needs a zIndex to stay above the
 * scrolling content that follows it.
 */
const styles = StyleSheet.create({ fill: { flex: 1 }, navigation: { zIndex: 1 } });
