import { router } from 'expo-router';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { logTap } from '@/analytics';
import type { WeatherAlert } from '@/graphql/documents/alerts';
import { useTranslation } from '@/i18n';
import { useAlertShare } from '@/share';
import { ALERT_MODULE_NAME, alertTypeFromSeverity } from '@/weather/alerts';
import { RenderBoundary } from '@/weather/render-boundary';
import { LorixGestureProvider, Sheet, type SheetHeaderAction } from '@packages/design-system';
import { PagerView, type PagerViewHandle } from '@packages/platform/pager-view';
import { activeAlerts } from './active-alerts';
import { AlertPage } from './alert-page';
import { AlertPageDots, type DotsSize } from './alert-page-dots';
import { AlertSheetEmpty, AlertSheetLoading, closeAction } from './alert-sheet-states';
import { useAlertPaging } from './use-alert-paging';
import { useAlertScreenView } from './use-alert-screen-view';
import { type AlertSheetQuery, useAlertSheetQuery } from './use-alert-sheet-query';
import { useCloseWhenEnded } from './use-close-when-ended';

/** The 16 points by which the page dots float above the bottom inset, and 12 between them and the end of a page. */
const DOTS_CLEARANCE = 16 + 12;

const dismissAll = () => router.dismissAll();

const alertTypeOf = ({ severity }: WeatherAlert) => (severity ? alertTypeFromSeverity(severity) : undefined);

const logAlertTap = (eventDescription: string, linkElement: string, linkText: string) =>
  logTap({ eventDescription, moduleName: ALERT_MODULE_NAME, linkElement, linkText });

const logPageTurn = (alert: WeatherAlert, page: number) =>
  logTap({
    eventDescription: 'next_tap',
    moduleName: ALERT_MODULE_NAME,
    linkElement: 'alert',
    linkText: alertTypeOf(alert) ?? '',
    customParams: { zLinkPosition: page + 1 },
  });

function handleBackPress() {
  logAlertTap('back_tap', 'back_button', 'alert-back');
  router.back();
}

function handleClosePress() {
  logAlertTap('close_tap', 'close', 'alert-close');
  dismissAll();
}

/** The active alerts of a place as horizontal pages. */
export function AlertDetailScreen() {
  const query = useAlertSheetQuery();
  const alerts = activeAlerts(query.data);
  useCloseWhenEnded(query);
  if (query.loading) return <AlertSheetLoading onClose={dismissAll} />;
  if (alerts.length === 0) return <AlertSheetEmpty onClose={dismissAll} />;
  // A notification can change the open sheet's route to another place, and paging must then reset. After a move of the
  // device it must not: the next place may have the alert that is being read, too.
  const { woeid, latitude, longitude } = query.params;
  return <AlertPages key={JSON.stringify([woeid, latitude, longitude])} query={query} alerts={alerts} />;
}

function AlertPages({ query, alerts }: { query: AlertSheetQuery; alerts: WeatherAlert[] }) {
  const { t } = useTranslation();
  const pager = useRef<PagerViewHandle>(null);
  const [dotsSize, setDotsSize] = useState<DotsSize>({ width: 0, height: 0 });
  const { initialPage, currentPage, handlePageSelected, pickPage } = useAlertPaging({
    pager,
    alerts,
    params: query.params,
    onUserTurn: (page) => logPageTurn(alerts[page]!, page),
  });
  const shown = alerts[currentPage]!;
  const alertId = shown.id ?? undefined;
  const alertType = alertTypeOf(shown);
  useAlertScreenView(query, { name: 'alert_detail', screenName: alertType, pageContentUUID: alertId });
  const shareAlert = useAlertShare(query.location, alertId, alertType);

  const hasSeveral = alerts.length > 1;
  const back: SheetHeaderAction = {
    kind: 'back',
    accessibilityLabel: t('alerts.backToList'),
    accessibilityHint: t('alerts.backToListHint'),
    onPress: handleBackPress,
  };
  const close = closeAction(t, handleClosePress);
  const share: SheetHeaderAction | null = shareAlert && {
    kind: 'share',
    accessibilityLabel: t('alerts.shareLabel'),
    accessibilityHint: t('alerts.shareHint'),
    onPress: shareAlert,
  };
  const bottomClearance = hasSeveral ? dotsSize.height + DOTS_CLEARANCE : undefined;

  return (
    <LorixGestureProvider>
      <Sheet edges={['top']} style={styles.fill}>
        <Sheet.Header
          scrimColor="elevation-1"
          left={hasSeveral ? back : undefined}
          right={share ? [share, close] : close}
        />
        <PagerView
          ref={pager}
          initialPage={initialPage}
          onPageSelected={handlePageSelected}
          style={styles.fill}
        >
          {alerts.map((alert, index) => (
            <View key={alert.id || index} collapsable={false} style={styles.fill}>
              <Sheet.Content bottomClearance={bottomClearance} style={verticalScrollOnly}>
                <RenderBoundary name="alert">
                  <AlertPage alert={alert} />
                </RenderBoundary>
              </Sheet.Content>
            </View>
          ))}
        </PagerView>
        <AlertPageDots
          count={alerts.length}
          currentPage={currentPage}
          size={dotsSize}
          onSizeChange={setDotsSize}
          onPick={pickPage}
        />
      </Sheet>
    </LorixGestureProvider>
  );
}

/** A browser would otherwise claim a horizontal swipe for the scroll view, and cancel the pager's. */
const verticalScrollOnly = { touchAction: 'pan-y' } as object;

const styles = StyleSheet.create({ fill: { flex: 1 } });
