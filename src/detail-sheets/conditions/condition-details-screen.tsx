/*
 * Turns the route's parameters into the details sheet: it validates the requested condition,
 * respects the feature flag and supplies the query input and the way to close.
 */
import { Redirect, router, useLocalSearchParams } from 'expo-router';
import { useFeatures } from '@/core/features';
import { useSheetQueryInput } from '@/pager/use-sheet-query-input';
import { ConditionAboutThisData } from './about/about-this-data';
import { ConditionDetailsSheet } from './condition-details-sheet';
import { isConditionDetailType } from './conditions';

function close() {
  if (router.canDismiss()) router.dismiss();
  else router.back();
}

export function ConditionDetailsScreen() {
  const { clickthroughConditionsEnabled } = useFeatures();
  // A repeated parameter arrives as an array and its first value counts: ['wind', 'moon'] opens
  // wind. An unknown value such as 'foo' opens air quality.
  const [requested] = [useLocalSearchParams().condition].flat();
  const { queryInput } = useSheetQueryInput();
  // Stays below the hooks, which must run in the same order whatever the flag says.
  if (!clickthroughConditionsEnabled) return <Redirect href="/" />;
  return (
    <ConditionDetailsSheet
      initialCondition={isConditionDetailType(requested) ? requested : 'airQuality'}
      queryInput={queryInput}
      renderAboutThisData={(condition) => (
        <ConditionAboutThisData condition={condition} queryInput={queryInput} />
      )}
      onClose={close}
    />
  );
}
