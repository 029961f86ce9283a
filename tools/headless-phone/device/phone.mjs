// Runs the Android bundle in Node, with React Native's own renderer and fake native modules. See ../README.md.

import { readFileSync } from 'node:fs';
import { SourceMap } from 'node:module';
import { BUNDLE, GATEWAY } from '../build-output.mjs';
import { createEngine } from './engine.mjs';
import { createInput } from './input.mjs';
import { manifest } from './linked.mjs';
import { installNativeModules } from './native-modules.mjs';
import { fakeServices } from './services.mjs';
import { createTimers } from './timers.mjs';
import { installViews, topModal } from './views.mjs';
import { installWorklets } from './worklets.mjs';

let sourceMap;
const symbolicate = (stack) =>
  stack.replaceAll(/phone-bundle:(\d+):(\d+)/g, (_, line, column) => {
    sourceMap ??= new SourceMap(JSON.parse(readFileSync(`${BUNDLE}.map`, 'utf8')));
    const { fileName, lineNumber } = sourceMap.findOrigin(+line, +column);
    return `${fileName?.replace(process.cwd(), '').slice(1)}:${lineNumber}`;
  });

/** Launches the application. The defaults are a fresh install whose user denies every permission. */
export function startPhone(gatewayUrl, settings = {}) {
  const state = {
    screen: { width: 390, height: 844 },
    insets: { top: 24, bottom: 24, left: 0, right: 0 },
    fontScale: 1,
    apiLevel: 35,
    colorScheme: 'dark',
    locale: { languageTag: 'en-GB', languageCode: 'en', regionCode: 'GB', measurementSystem: 'uk' },
    permissions: {},
    results: {},
    ownModules: {},
    grants: false,
    isOffline: false,
    topics: new Set(),
    hasScreen: true,
    position: { latitude: 35.685, longitude: 139.751 },
    route: (url) => url.replace(GATEWAY, gatewayUrl),
    manifest: { ...manifest, extra: { ...manifest.extra, ...settings.extra } },
    ...settings,
    storage: { ...settings.storage },
  };
  state.appState = state.hasScreen ? 'active' : 'background';
  state.headlessTasks = 0;
  /** Whether the generated MainActivity drops an old intent and keeps a new one. */
  const hasFreshIntents = JSON.stringify(state.manifest.plugins).includes('with-fresh-intents');
  const app = createEngine();
  const { global } = app;
  const callable = {};
  let isRunning = true;
  let task = 0;
  const [problems, warnings, calls] = [[], [], []];
  function report(error, thread = 'JavaScript thread') {
    const lines = `${error?.stack ?? ''}`.split('\n').filter((line) => /^\s+at /.test(line));
    problems.push(symbolicate([`${error?.message ?? error} (${thread})`, ...lines.slice(0, 8)].join('\n')));
  }
  const guarded = (work, args) => () => {
    task++;
    try {
      if (isRunning) work(...args);
    } catch (error) {
      report(error);
    }
  };
  const later = (work, delay, ...args) => +setTimeout(guarded(work, args), delay);
  const emit = (name, data) => callable.RCTDeviceEventEmitter().emit(name, app.copy(data));
  const timers = createTimers(guarded, () => state.appState === 'background' && state.headlessTasks === 0);
  function setAppState(name) {
    state.appState = name;
    emit('appStateDidChange', { app_state: name });
    if (name === 'active') later(() => timers.resume());
  }
  const host = { problems, calls, report, later, emit, setAppState, currentTask: () => task };
  const onRejection = (error) => report(error, 'unhandled rejection');
  process.on('unhandledRejection', onRejection);

  Object.assign(global, {
    HermesInternal: {
      hasPromise: () => true,
      enablePromiseRejectionTracker() {},
      getRuntimeProperties: () => ({}),
    },
    RN$Bridgeless: true,
    RN$registerCallableModule: (name, create) => (callable[name] = create),
    RN$handleException: (error) => (report(error), true),
    RN$LegacyInterop_UIManager_getConstants: () => ({}),
    RN$LegacyInterop_UIManager_getDefaultEventTypes: () => ({}),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: () => ({ NativeProps: {}, Commands: {} }),
    __nativeComponentRegistry__hasComponent: () => true,
    nativeLoggingHook: (text, level) => level === 2 && warnings.push(text), // Errors arrive through RN$handleException.
    ...timers.functions,
  });
  const ui = installWorklets(app, host);
  const views = installViews(app, ui, state, host);
  const input = createInput(views, ui, host);
  const { turbo, expo } = fakeServices(app, state, host);
  Object.assign(turbo, {
    WorkletsModule: ui.module,
    NativeDOMCxx: views.dom,
    RNGestureHandlerModule: input.module,
  });
  installNativeModules(app, { turbo, expo }, state, host);

  let rootTag = 1;
  const startRoot = guarded(() => {
    views.showRoot(rootTag);
    global.RN$AppRegistry.runApplication('main', app.copy({ rootTag, initialProps: {}, fabric: true }));
  }, []);

  guarded(() => {
    app.run(readFileSync(BUNDLE, 'utf8'), 'phone-bundle');
    if (state.hasScreen) startRoot();
  }, [])();

  /** Starts an activity in the running process. `onNewIntent` hands it what has brought it to the front. */
  function openActivity(onNewIntent = () => {}) {
    rootTag += 10;
    startRoot();
    onNewIntent();
    later(() => setAppState('active'));
  }
  const endLastRoot = guarded(() => global.RN$stopSurface(rootTag - 10), []);

  return {
    ...input.actions,
    state,
    problems,
    warnings,
    calls,
    emit,
    emitOn: views.emit,
    root: views.root,
    back() {
      const modal = topModal(views.root);
      if (modal) views.emit(modal, 'RequestClose');
      else emit('hardwareBackPress', {});
    },
    openActivity,
    endLastRoot,
    /** As for a new font size: the last React root ends after the next one has started, in the same process. */
    recreateActivity(onNewIntent) {
      if (state.appState === 'active') setAppState('background');
      if (hasFreshIntents) state.link = undefined;
      openActivity(onNewIntent);
      later(endLastRoot, 50);
    },
    setAppState,
    openLink(url) {
      if (hasFreshIntents) state.link = url;
      emit('url', { url });
    },
    openNotification(message) {
      state.notification = message;
      emit('rnfb_messaging_notification_opened', message);
    },
    takeScreenshot: () => global.expo.modules.ExpoScreenCapture.emit('onScreenshot'),
    runTask(taskName, data) {
      const tasks = global.expo.modules.ExpoTaskManager;
      // Keeps the timers running until the task has finished (TaskService.java).
      state.headlessTasks++;
      global.RN$AppRegistry.startHeadlessTask(state.headlessTasks, 'expo-task-manager', {});
      tasks.emit(tasks.EVENT_NAME, { data, error: null, executionInfo: { eventId: '1', taskName } });
    },
    setLocale(locale) {
      state.locale = locale;
      global.expo.modules.ExpoLocalization.emit('onLocaleSettingsChanged', {});
    },
    setColorScheme: (colorScheme) =>
      emit('appearanceChanged', { colorScheme: (state.colorScheme = colorScheme) }),
    switchOff() {
      isRunning = false;
      process.off('unhandledRejection', onRejection);
    },
  };
}
