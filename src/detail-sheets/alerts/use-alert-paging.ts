import { type RefObject, useEffect, useRef, useState } from 'react';
import type { WeatherAlert } from '@/graphql/documents/alerts';
import type { PagerViewHandle } from '@platform/pager-view';
import type { AlertSheetParams } from './use-alert-sheet-query';

type AlertPagingOptions = {
  pager: RefObject<PagerViewHandle | null>;
  /** At least one. */
  alerts: WeatherAlert[];
  params: AlertSheetParams;
  /** The user swiped to a page or picked its dot. */
  onUserTurn: (page: number) => void;
};

function parseAlertIndex({ alertIndex }: AlertSheetParams): number {
  const index = Number(alertIndex);
  return Number.isInteger(index) && index >= 0 ? index : 0;
}

/** Opens on the alert that the route asks for, follows it when it moves, and tracks the user's page turns. */
export function useAlertPaging({ pager, alerts, params, onUserTurn }: AlertPagingOptions) {
  const lastPage = alerts.length - 1;
  const matchIndex = params.alertId ? alerts.findIndex(({ id }) => id === params.alertId) : -1;
  const [initialPage] = useState(matchIndex >= 0 ? matchIndex : Math.min(parseAlertIndex(params), lastPage));
  const [storedPage, setStoredPage] = useState(initialPage);
  const [appliedMatch, setAppliedMatch] = useState(matchIndex);
  // An object, so that a second jump to the same page runs the effect again.
  const [jump, setJump] = useState<{ page: number }>();
  const pendingJump = useRef<number>(null);

  // Adjusted during render: an effect would first log a screen view for the wrong alert.
  const isNewMatch = matchIndex !== appliedMatch;
  const currentPage = isNewMatch && matchIndex >= 0 ? matchIndex : Math.min(storedPage, lastPage);
  if (isNewMatch) setAppliedMatch(matchIndex);
  if (currentPage !== storedPage) {
    setStoredPage(currentPage);
    setJump({ page: currentPage });
  }

  useEffect(() => {
    if (!jump) return;
    pendingJump.current = jump.page;
    pager.current?.setPage(jump.page);
  }, [jump, pager]);

  function handlePageSelected(page: number) {
    const isOwnJump = pendingJump.current === page;
    pendingJump.current = null;
    if (!alerts[page]) return;
    if (!isOwnJump) onUserTurn(page);
    setStoredPage(page);
  }

  function pickPage(page: number) {
    if (page === currentPage) return;
    setStoredPage(page);
    pager.current?.setPage(page);
  }

  return { initialPage, currentPage, handlePageSelected, pickPage };
}
