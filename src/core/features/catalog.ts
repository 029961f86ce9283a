export type FeatureEnvironment = 'local' | 'prerelease' | 'release';

export type FeatureCatalogEntry = {
  /** The build value wherever `environments` does not say otherwise. */
  default: boolean;
  environments?: Partial<Record<FeatureEnvironment, boolean>>;
  /** Whether a remote value of the same name may change the flag. */
  remoteConfig: boolean;
  description: string;
  notes?: string;
  constraint?: string;
  ticket: string;
  removal: string;
};

const beforeRelease = { local: true, prerelease: true };

export const featureCatalog = {
  advertisingEnabled: {
    default: false,
    remoteConfig: true,
    description: 'Advertising slots on the forecast and the radar screen.',
    ticket: 'ZW-101',
    removal: 'Keep: the switch for advertising as a whole.',
  },
  notificationSettings: {
    default: true,
    remoteConfig: false,
    description: 'The settings of the daily notification and the reconciler of its subscriptions.',
    constraint:
      'Must never become remote: the notification providers wrap the navigation stack, and a change during a run would remount it.',
    ticket: 'ZW-102',
    removal: 'When no build needs to leave notifications out.',
  },
  severeNotificationSettings: {
    default: false,
    remoteConfig: true,
    description: 'The settings of severe weather notifications.',
    notes: 'The subscription reconciler and the geofence task follow it as well.',
    ticket: 'ZW-103',
    removal: 'Once severe notifications are on for everybody.',
  },
  backgroundCurrentLocationReconcile: {
    default: false,
    remoteConfig: true,
    description: 'Moves the daily subscription of the current location along when the user changes city.',
    notes: 'Arms only where location access is granted at all times.',
    ticket: 'ZW-104',
    removal: 'Once the battery figures of a full rollout are known.',
  },
  hideExtendedHourlyForecast: {
    default: true,
    remoteConfig: true,
    description: 'Leaves the coming days 8 to 10 without an hourly strip.',
    notes: 'A remote false brings the strips of those days back.',
    ticket: 'ZW-105',
    removal: 'When hourly values that far ahead are good enough to show.',
  },
  universalLinksEnabled: {
    default: true,
    remoteConfig: true,
    description: 'Opens supported links of the product web site at the exact place in the application.',
    notes: 'Mirrored to the key-value store, since links are routed before any provider mounts.',
    ticket: 'ZW-106',
    removal: 'After two releases without a link complaint.',
  },
  showBrandPartnershipModule: {
    default: false,
    remoteConfig: true,
    description: 'The sponsored card on the weather sheet.',
    notes: 'The remote text "brandPartnershipUrl" carries the link of the campaign.',
    ticket: 'ZW-107',
    removal: 'When the last campaign has ended.',
  },
  androidWidgetLocationPriming: {
    default: false,
    remoteConfig: true,
    description: 'Explains background location once a widget of the current location has been placed.',
    notes: 'The remote value "androidWidgetLocationPrimingCadence" carries the show cap and the cooldown.',
    ticket: 'ZW-108',
    removal: 'Once the cadence has settled.',
  },
  comscoreEnabled: {
    default: false,
    remoteConfig: true,
    description: 'Audience measurement.',
    notes: 'A start lasts for the process; turning the flag off only keeps later processes from starting it.',
    ticket: 'ZW-109',
    removal: 'Keep: follows the contract of the measurement.',
  },
  androidWidgetPromo: {
    default: false,
    remoteConfig: true,
    description: 'The card that offers to place a home-screen widget.',
    ticket: 'ZW-110',
    removal: 'When widgets have found their users.',
  },
  lightModeEnabled: {
    default: false,
    environments: beforeRelease,
    remoteConfig: true,
    description: 'The choice of appearance, and with it the light theme.',
    ticket: 'ZW-111',
    removal: 'One release after the light theme is on for everybody.',
  },
  clickthroughConditionsEnabled: {
    default: false,
    environments: beforeRelease,
    remoteConfig: true,
    description: 'Condition cards that open the sheet of condition details.',
    ticket: 'ZW-112',
    removal: 'One release after the details are on for everybody.',
  },
  summaryFallbackHighlight: {
    default: true,
    remoteConfig: true,
    description: 'A pale background behind summaries that are standard copy.',
    notes: 'Only visible where the sheet of condition details is on.',
    ticket: 'ZW-113',
    removal: 'When every summary is written for its day.',
  },
  shareTheWeather: {
    default: false,
    environments: beforeRelease,
    remoteConfig: true,
    description: 'The buttons that share the weather of a place.',
    ticket: 'ZW-114',
    removal: 'One release after sharing is on for everybody.',
  },
  shareScreenshotTrigger: {
    default: false,
    environments: beforeRelease,
    remoteConfig: true,
    description: 'Offers to share the forecast after a screenshot, once per launch.',
    notes: 'Needs `shareTheWeather` as well.',
    ticket: 'ZW-115',
    removal: 'Together with `shareTheWeather`.',
  },
  privacyNoticeBanner: {
    default: true,
    remoteConfig: true,
    description: 'The privacy notice on the forecast.',
    notes: 'The consent module decides who sees it, and is never called while this is off.',
    ticket: 'ZW-116',
    removal: 'Keep: a legal duty in some regions.',
  },
  tornelAdPlacement: {
    default: false,
    remoteConfig: true,
    description: 'Requests slots with a placement identifier by that identifier.',
    notes: 'Read once per launch: a change takes effect at the next one.',
    ticket: 'ZW-117',
    removal: 'When every slot has a placement identifier.',
  },
} as const satisfies Record<string, FeatureCatalogEntry>;

type FeatureName = keyof typeof featureCatalog;
export type Features = Record<FeatureName, boolean>;

export const featureNames = Object.keys(featureCatalog) as FeatureName[];
export const remoteConfigFeatureNames = featureNames.filter((name) => featureCatalog[name].remoteConfig);
