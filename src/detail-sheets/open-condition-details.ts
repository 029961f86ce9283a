import { router } from 'expo-router';
import { logConditionDetailsTap } from '@/analytics';
import { useFeatures } from '@/core/features';
import type { WeatherQueryInput } from '@/graphql/query-input';
import { useLocationScreen } from '@/pager/location-screen-context';
import type { ConditionDetailModule, ConditionDetailType } from './condition-types';

type ConditionDetailsParams = { condition: ConditionDetailType } & Partial<WeatherQueryInput>;

/** The cards still take taps while the sheet slides in, and a second tap must not push the route twice. */
const MIN_INTERVAL_MS = 1000;

/** Shared by all cards, in epoch milliseconds. */
let lastOpenedAt = -Infinity;

/** A negative difference means that the device clock was set back, which must not block the sheet. */
function isTooSoon(now: number): boolean {
  const elapsed = now - lastOpenedAt;
  return elapsed >= 0 && elapsed < MIN_INTERVAL_MS;
}

/** Opens the details of a condition at a place, unless details were opened within the last second. */
export function openConditionDetails(condition: ConditionDetailType, queryInput: WeatherQueryInput | null) {
  const now = Date.now();
  if (isTooSoon(now)) return;
  lastOpenedAt = now;
  const params: ConditionDetailsParams = { condition, ...queryInput };
  router.push({ pathname: '/condition-details', params });
}

/**
 * Returns a card's tap handler, which logs the tap and opens the sheet for the page's place. Undefined while
 * `clickthroughConditionsEnabled` is off, so that the card is not pressable.
 */
export function useOpenConditionDetails(moduleName: ConditionDetailModule) {
  const { clickthroughConditionsEnabled } = useFeatures();
  const { pageQueryInput } = useLocationScreen();
  if (!clickthroughConditionsEnabled) return undefined;
  return (condition: ConditionDetailType) => {
    logConditionDetailsTap(moduleName, condition);
    openConditionDetails(condition, pageQueryInput);
  };
}
