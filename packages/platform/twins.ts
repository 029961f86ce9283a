/**
 * Checked by the compiler, never run: both sides of a native capability export the same names with types
 * that can stand in for each other. Every `*.android.*` file must be listed here.
 */
type AreSame<Browser, Phone> = [Browser, Phone] extends [Phone, Browser]
  ? true
  : {
      [
        Name in keyof Browser | keyof Phone as [At<Browser, Name>, At<Phone, Name>] extends [
          At<Phone, Name>,
          At<Browser, Name>,
        ]
          ? never
          : Name
      ]: 'differs';
    };
type At<Exports, Name> = Name extends keyof Exports ? Exports[Name] : 'missing';
type Same<IsSame extends true> = IsSame;

export type Twins = [
  Same<AreSame<typeof import('./accessibility'), typeof import('./accessibility.android')>>,
  Same<AreSame<typeof import('./alert'), typeof import('./alert.android')>>,
  Same<AreSame<typeof import('./analytics'), typeof import('./analytics.android')>>,
  Same<AreSame<typeof import('./app-state'), typeof import('./app-state.android')>>,
  Same<AreSame<typeof import('./appearance'), typeof import('./appearance.android')>>,
  Same<AreSame<typeof import('./background-video-view'), typeof import('./background-video-view.android')>>,
  Same<AreSame<typeof import('./blur-view'), typeof import('./blur-view.android')>>,
  Same<AreSame<typeof import('./browser-style'), typeof import('./browser-style.android')>>,
  Same<AreSame<typeof import('./build-extras'), typeof import('./build-extras.android')>>,
  Same<AreSame<typeof import('./device-info'), typeof import('./device-info.android')>>,
  Same<AreSame<typeof import('./focus-handover'), typeof import('./focus-handover.android')>>,
  Same<AreSame<typeof import('./functions'), typeof import('./functions.android')>>,
  Same<AreSame<typeof import('./haptics'), typeof import('./haptics.android')>>,
  Same<AreSame<typeof import('./in-app-browser'), typeof import('./in-app-browser.android')>>,
  Same<AreSame<typeof import('./incoming-links'), typeof import('./incoming-links.android')>>,
  Same<AreSame<typeof import('./keyboard'), typeof import('./keyboard.android')>>,
  Same<AreSame<typeof import('./key-value-store'), typeof import('./key-value-store.android')>>,
  Same<AreSame<typeof import('./localization'), typeof import('./localization.android')>>,
  Same<AreSame<typeof import('./location-tasks'), typeof import('./location-tasks.android')>>,
  Same<AreSame<typeof import('./location'), typeof import('./location.android')>>,
  Same<AreSame<typeof import('./map-access'), typeof import('./map-access.android')>>,
  Same<AreSame<typeof import('./map-view'), typeof import('./map-view.android')>>,
  Same<AreSame<typeof import('./masked-view'), typeof import('./masked-view.android')>>,
  Same<
    AreSame<typeof import('./notification-permission'), typeof import('./notification-permission.android')>
  >,
  Same<AreSame<typeof import('./notification-channels'), typeof import('./notification-channels.android')>>,
  Same<AreSame<typeof import('./observability'), typeof import('./observability.android')>>,
  Same<AreSame<typeof import('./pager-view'), typeof import('./pager-view.android')>>,
  Same<AreSame<typeof import('./push'), typeof import('./push.android')>>,
  Same<AreSame<typeof import('./random-bytes'), typeof import('./random-bytes.android')>>,
  Same<AreSame<typeof import('./remote-config'), typeof import('./remote-config.android')>>,
  Same<AreSame<typeof import('./route-preload'), typeof import('./route-preload.android')>>,
  Same<AreSame<typeof import('./share-sheet'), typeof import('./share-sheet.android')>>,
  Same<AreSame<typeof import('./screen-capture'), typeof import('./screen-capture.android')>>,
  Same<AreSame<typeof import('./slider-view'), typeof import('./slider-view.android')>>,
  Same<AreSame<typeof import('./splash'), typeof import('./splash.android')>>,
  Same<AreSame<typeof import('./system-bars'), typeof import('./system-bars.android')>>,
  Same<AreSame<typeof import('./system'), typeof import('./system.android')>>,
  Same<AreSame<typeof import('./time-dialog'), typeof import('./time-dialog.android')>>,
  Same<AreSame<typeof import('./window'), typeof import('./window.android')>>,
  Same<AreSame<typeof import('./native-module'), typeof import('./native-module.android')>>,
  Same<AreSame<typeof import('./privacy-banner-view'), typeof import('./privacy-banner-view.android')>>,
  Same<AreSame<typeof import('./advertising-view'), typeof import('./advertising-view.android')>>,
  Same<AreSame<typeof import('./documents'), typeof import('./documents.android')>>,
  Same<AreSame<typeof import('./sign-in'), typeof import('./sign-in.android')>>,
  Same<AreSame<typeof import('./sheet-presentation'), typeof import('./sheet-presentation.android')>>,
];
