import { router } from 'expo-router';
import { logConditionDetailsTap } from '@/analytics';
import { useFeatures } from '@/core/features';
import type { WeatherQueryInput } from '@/graphql/query-input';
import { useLocationScreen } from '@/pager/location-screen-context';
import type { ConditionDetailModule, ConditionDetailType } from './condition-types';

type ConditionDetailsParams = { condition: ConditionDetailType } & Partial<WeatherQueryInput>;

/** While the details slide in, the cards can still be touched: a second touch must not open them twice. */
const MIN_INTERVAL_MS = 1000;

/** Of all cards together, on the wall clock. */
let lastOpening = -Infinity;

/** A clock that was set back tells nothing about the time between, so the touch counts. */
function isTooSoon(now: number): boolean {
  const elapsed = now - lastOpening;
  return elapsed >= 0 && elapsed < MIN_INTERVAL_MS;
}

/** Opens the details of a condition at a place, unless details were opened within the last second. */
export function openConditionDetails(condition: ConditionDetailType, queryInput: WeatherQueryInput | null) {
  const now = Date.now();
  if (isTooSoon(now)) return;
  lastOpening = now;
  const params: ConditionDetailsParams = { condition, ...queryInput };
  router.push({ pathname: '/condition-details', params });
}

/**
 * For a card of a forecast page: opens the details of a condition at the page's place. Undefined while the
 * application has no details to open.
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
