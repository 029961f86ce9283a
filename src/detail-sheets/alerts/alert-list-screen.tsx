import { router } from 'expo-router';
import type { WeatherAlert } from '@/graphql/documents/alerts';
import { useTranslation } from '@/i18n';
import { AlertIcon } from '@/weather/alerts';
import { RenderBoundary } from '@/weather/render-boundary';
import { Card, Icon, Pressable, Sheet, Text, VStack } from '@packages/design-system';
import { activeAlerts } from './active-alerts';
import { AlertSheetEmpty, AlertSheetLoading, closeAction } from './alert-sheet-states';
import { useAlertScreenView } from './use-alert-screen-view';
import { useAlertSheetQuery } from './use-alert-sheet-query';
import { useCloseWhenEnded } from './use-close-when-ended';

const close = () => router.dismissAll();

/** The active alerts of a place, one card each. */
export function AlertListScreen() {
  const { t } = useTranslation();
  const query = useAlertSheetQuery();
  const list = query.data?.zarvoWeatherData?.alerts;
  const alerts = activeAlerts(query.data);
  useAlertScreenView(query, {
    name: 'alert',
    screenName: `alert-list-${alerts.length}`,
    enabled: alerts.length > 0,
  });
  useCloseWhenEnded(query);

  if (query.loading) return <AlertSheetLoading onClose={close} />;
  if (!list || alerts.length === 0) return <AlertSheetEmpty onClose={close} />;

  function openAlert(alertIndex: number) {
    const { woeid, latitude, longitude } = query.params;
    const isListedByWoeid = query.queryInput !== null && 'woeid' in query.queryInput;
    const place = isListedByWoeid ? { woeid } : { latitude, longitude };
    router.push({ pathname: '/alert-detail', params: { ...place, alertIndex } });
  }

  return (
    <Sheet fitted>
      <Sheet.Header right={closeAction(t, close)} />
      <Sheet.Content>
        <VStack gap="3" spacingTop="4" spacingHorizontal="3">
          <RenderBoundary name="alertListTitle">
            <VStack gap="1" spacingHorizontal="2">
              {!!list.countText && (
                <Text variant="title1/emphasized" accessibilityRole="header" aria-level={1}>
                  {list.countText}
                </Text>
              )}
              {!!list.sourceText && (
                <Text variant="label3" color="secondary">
                  {t('alerts.source', { source: list.sourceText })}
                </Text>
              )}
            </VStack>
          </RenderBoundary>
          <VStack gap="2">
            {alerts.map((alert, index) => (
              <RenderBoundary key={alert.id || index} name="alertCard">
                <AlertCard alert={alert} onPress={() => openAlert(index)} />
              </RenderBoundary>
            ))}
          </VStack>
        </VStack>
      </Sheet.Content>
    </Sheet>
  );
}

function AlertCard({ alert, onPress }: { alert: WeatherAlert; onPress: () => void }) {
  const { t } = useTranslation();
  const until = alert.endTimeText && t('alerts.until', { time: alert.endTimeText });
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={[alert.titleText, until].filter(Boolean).join(', ')}
      onPress={onPress}
    >
      <Card flexDirection="row" alignItems="center" columnGap="3" spacing="3">
        <AlertIcon colorToken={alert.colorToken} severity={alert.severity} />
        <VStack flex="1" gap="0.5">
          <Text variant="label2/emphasized">{alert.titleText}</Text>
          {!!until && (
            <Text variant="label2" color="secondary">
              {until}
            </Text>
          )}
        </VStack>
        <Icon name="ChevronRight" variant="outline" size="md" aria-hidden />
      </Card>
    </Pressable>
  );
}
