/*
 * Draws the tabs that switch the details from one day to another. The selected day comes in from
 * the caller and a change goes back through onSelect, so no selection is kept here.
 */
import { useTranslation } from '@/i18n';
import { Box, Tab, TabList, Tabs } from '@packages/design-system';
import { useReduceMotion } from '@packages/platform/accessibility';
import { CONDITION_DAYS, type ConditionDay } from '../condition-types';
import { NAVIGATION_MAX_FONT_SCALE } from './details-header';

type DayTabsProps = { selectedDay: ConditionDay; onSelect: (day: ConditionDay) => void };

/**
 * Each entry of CONDITION_DAYS is at once the tab's value and part of two translation keys, so a
 * new day needs both texts.
 */
export function DayTabs({ selectedDay, onSelect }: DayTabsProps) {
  const { t } = useTranslation();
  const reduceMotion = useReduceMotion();
  function select(id: string) {
    // The tabs report a plain string. Looking it up narrows it to ConditionDay without a cast, and
    // an unknown id is ignored.
    const day = CONDITION_DAYS.find((one) => one === id);
    if (day) onSelect(day);
  }
  return (
    <Box borderBottomWidth="thin" borderBottomColor="muted" spacingHorizontal="4">
      <Tabs
        variant="primary"
        selectedId={selectedDay}
        onSelectionChange={select}
        reduceMotion={reduceMotion}
        maxFontSizeMultiplier={NAVIGATION_MAX_FONT_SCALE}
      >
        <TabList
          accessibilityLabel={t('conditions.details.dayTabsAccessibilityLabel')}
          accessibilityHint={t('conditions.details.dayTabsAccessibilityHint')}
        >
          {CONDITION_DAYS.map((day) => (
            <Tab key={day} value={day} accessibilityHint={t(`conditions.details.${day}TabAccessibilityHint`)}>
              {t(`conditions.details.${day}`)}
            </Tab>
          ))}
        </TabList>
      </Tabs>
    </Box>
  );
}
