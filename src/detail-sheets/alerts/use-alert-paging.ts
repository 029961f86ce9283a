import { type RefObject, useLayoutEffect, useRef, useState } from 'react';
import type { WeatherAlert } from '@/graphql/documents/alerts';
import type { PagerViewHandle } from '@packages/platform/pager-view';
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

/**
 * Opens on the alert that the route asks for, and stays with the alert that is shown when others begin or end. When it
 * ends itself, a neighbour takes its place.
 */
export function useAlertPaging({ pager, alerts, params, onUserTurn }: AlertPagingOptions) {
  const { alertId } = params;
  const ids = alerts.map(({ id }) => id);
  const [shown, setShown] = useState<{ id?: string | null; page: number }>({ page: parseAlertIndex(params) });
  /** The route's `alertId` that has been shown, or from which the user has turned away. */
  const [settledId, setSettledId] = useState<AlertSheetParams['alertId']>();

  const requestedPage = alertId === settledId ? -1 : ids.findIndex((id) => id === alertId);
  const page = [requestedPage, shown.id ? ids.indexOf(shown.id) : -1].find((index) => index >= 0);
  const currentPage = page ?? Math.min(shown.page, alerts.length - 1);
  // Adjusted during render: an effect would first log a screen view for the wrong alert.
  if (requestedPage >= 0) setSettledId(alertId);
  if (currentPage !== shown.page || ids[currentPage] !== shown.id)
    setShown({ id: ids[currentPage], page: currentPage });

  const list = ids.join();
  const [initialPage] = useState(currentPage);
  const pagerState = useRef({ page: initialPage, list });
  useLayoutEffect(() => {
    const { current: before } = pagerState;
    pagerState.current = { page: currentPage, list };
    // The pager keeps its position when the alerts around it change.
    if (list !== before.list) pager.current?.setPageWithoutAnimation(currentPage);
    else if (currentPage !== before.page) pager.current?.setPage(currentPage);
  }, [pager, currentPage, list]);

  function turnTo(nextPage: number) {
    if (nextPage === currentPage || !alerts[nextPage]) return;
    setShown({ id: ids[nextPage], page: nextPage });
    setSettledId(alertId);
    onUserTurn(nextPage);
  }

  function handlePageSelected(selectedPage: number) {
    pagerState.current.page = selectedPage;
    turnTo(selectedPage);
  }

  return { initialPage, currentPage, handlePageSelected, pickPage: turnTo };
}
