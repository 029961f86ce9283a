import { useRouter } from 'expo-router';
import { logTap, ModuleImpression } from '@/analytics';
import { GetAlertsDocument } from '@/graphql/documents';
import type { WeatherAlertList } from '@/graphql/documents/alerts';
import { useLocationScreen, useLocationScreenWeatherQuery } from '@/pager/location-screen-context';
import { ALERT_MODULE_NAME, AlertIcon, alertTypeFromSeverity } from '@/weather/alerts';
import { createStyles, Icon, Pressable, Text, useIsLargeTextLayout } from '@packages/design-system';

/** One alert opens its detail sheet, several open the list. */
const modes = {
  single: {
    pathname: '/alert-detail',
    params: { alertIndex: '0' },
    moduleName: ALERT_MODULE_NAME,
    linkElement: 'expand',
  },
  summary: { pathname: '/alert-list', params: {}, moduleName: 'alert_summary', linkElement: 'alert' },
} as const;

/** One chip for all active alerts of the page. */
export function AlertChipContainer() {
  const router = useRouter();
  const { pageQueryInput } = useLocationScreen();
  const { data } = useLocationScreenWeatherQuery(GetAlertsDocument);
  const alerts = data?.zarvoWeatherData?.alerts;
  const active = alerts?.active?.filter((alert) => alert !== null) ?? [];
  const [first] = active;
  if (!pageQueryInput || !alerts || !first) return null;

  const { pathname, params, moduleName, linkElement } = active.length === 1 ? modes.single : modes.summary;
  function openAlerts() {
    const linkText = first?.severity ? alertTypeFromSeverity(first.severity) : '';
    logTap({ eventDescription: 'alert_tap', moduleName, linkElement, linkText });
    router.push({ pathname, params: { ...pageQueryInput, ...params } });
  }
  return (
    <ModuleImpression name={moduleName}>
      <AlertChip
        titleText={alerts.titleText || first.titleText}
        colorToken={alerts.colorToken}
        severity={first.severity}
        onPress={openAlerts}
      />
    </ModuleImpression>
  );
}

type AlertChipProps = Pick<WeatherAlertList, 'titleText' | 'colorToken'> & {
  severity: string | null;
  onPress: () => void;
};

function AlertChip({ titleText, colorToken, severity, onPress }: AlertChipProps) {
  const styles = useStyles();
  const numberOfLines = useIsLargeTextLayout() ? 2 : 1;
  return (
    <Pressable
      onPress={onPress}
      accessibilityRole="button"
      backgroundColor="accent"
      spacingHorizontal="3"
      spacingVertical="2"
      style={styles.chip}
    >
      <AlertIcon colorToken={colorToken} severity={severity} />
      <Text variant="label2" numberOfLines={numberOfLines} style={[styles.foreground, styles.title]}>
        {titleText}
      </Text>
      <Icon name="ArrowRight" size="sm" style={styles.foreground} aria-hidden />
    </Pressable>
  );
}

const useStyles = createStyles((theme) => ({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 4,
    borderRadius: 18,
    boxShadow: theme.boxShadow.drop['elevation-1'],
  },
  title: { flex: 1 },
  foreground: { color: theme.colors.background.primary },
}));
