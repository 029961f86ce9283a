import { useLayoutEffect, useState } from 'react';
import { useWeatherLocation } from '@/core/location';
import { useUnitsPreference } from '@/core/units';
import { useCurrentLanguage } from '@/i18n';
import { usePagerController } from '@/pager/pager-controller';
import { useForecastRequests } from './use-forecast-requests';

type FirstRequestsProps = {
  /** Called once the responses have rendered, for work that must not delay the first screen. */
  onQuiet: () => void;
};

/**
 * Requests the first page's conditions and first cards as soon as its place is known. The responses then arrive while
 * that page loads, and it rarely has to render a skeleton. Once per launch: the prefetch takes over from there.
 */
export function FirstRequests({ onQuiet }: FirstRequestsProps) {
  const [isSent, setIsSent] = useState(false);
  return isSent ? null : <PendingRequests onQuiet={onQuiet} setIsSent={setIsSent} />;
}

function PendingRequests({
  onQuiet,
  setIsSent,
}: FirstRequestsProps & { setIsSent: (isSent: boolean) => void }) {
  const requests = useForecastRequests();
  const { pages, currentIndex, currentQueryInput } = usePagerController();
  const { location } = useWeatherLocation();
  const { resolvedUnitSystem: unitSystem, isHydrated } = useUnitsPreference();
  const language = useCurrentLanguage();
  const page = currentQueryInput && pages[currentIndex];

  useLayoutEffect(() => {
    if (!page || !isHydrated) return;
    void requests
      .fetchAboveFold(page, { location, unitSystem, language })
      .then(requests.untilQuiet)
      .then(onQuiet);
    setIsSent(true);
  }, [requests, page, isHydrated, location, unitSystem, language, onQuiet, setIsSent]);
  return null;
}
