import {
  createContext,
  type PropsWithChildren,
  type RefObject,
  use,
  useEffect,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react';
import { type HostInstance, type LayoutChangeEvent, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { createListeners } from '@packages/platform/listeners';
import { logModuleImpression } from './facade';
import { useInViewImpression } from './in-view';
import { rankModules, setActiveModulePositions } from './module-positions';

type Page = {
  /** The root of the content, from which positions are measured. */
  contentRef: RefObject<HostInstance | null>;
  /** The outermost views of the modules that have a position. */
  modules: Map<string, HostInstance>;
  /** Not reactive: pair it with `subscribe`, so that an impression re-renders only its own module. */
  hasReported: (name: string) => boolean;
  subscribe: (listener: () => void) => () => void;
  /** Logs a module's impression at most once per visit. */
  reportSeen: (name: string) => void;
  endVisit: () => void;
};

type ModuleImpressionContextValue = Page & {
  /** Whether impressions may be reported now. */
  armed: boolean;
};

function createPage(): Page {
  const reported = new Set<string>();
  const listeners = createListeners();
  return {
    contentRef: { current: null },
    modules: new Map(),
    hasReported: (name) => reported.has(name),
    subscribe: listeners.subscribe,
    reportSeen(name) {
      if (reported.has(name)) return;
      reported.add(name);
      listeners.emit();
      logModuleImpression({ eventDescription: 'module_impression', moduleName: name });
    },
    endVisit() {
      reported.clear();
      listeners.emit();
    },
  };
}

/** Measures on demand, when an event is logged: layout changes cost nothing, and the position is never stale. */
function findPosition({ contentRef, modules }: Page, name: string): number | undefined {
  const root = contentRef.current?.getBoundingClientRect();
  if (!root) return undefined;
  const layouts = [...modules].map(([module, view]) => {
    const { x, y } = view.getBoundingClientRect();
    return [module, { x: x - root.x, y: y - root.y }] as const;
  });
  return rankModules(new Map(layouts)).get(name);
}

const ModuleImpressionContext = createContext<ModuleImpressionContextValue | null>(null);

type ProviderProps = PropsWithChildren<{
  armed: boolean;
  /** Whether this is the pager's current page. A visit ends when it turns false. */
  isActivePage: boolean;
  /** A screen that covers the page interrupts the visit without ending it. */
  isRouteFocused?: boolean;
}>;

/** Tracks the impressions and positions of one forecast page's modules. */
export function ModuleImpressionProvider({
  armed,
  isActivePage,
  isRouteFocused = true,
  children,
}: ProviderProps) {
  const [page] = useState(createPage);
  const isInFront = isActivePage && isRouteFocused;

  useEffect(
    () => (isInFront ? setActiveModulePositions((name) => findPosition(page, name)) : undefined),
    [isInFront, page],
  );
  useEffect(() => {
    if (!isActivePage) page.endVisit();
  }, [isActivePage, page]);

  return <ModuleImpressionContext value={{ ...page, armed }}>{children}</ModuleImpressionContext>;
}

export function useModuleImpressions(): ModuleImpressionContextValue {
  const impressions = use(ModuleImpressionContext);
  if (!impressions) throw new Error('useModuleImpressions must be used within a ModuleImpressionProvider');
  return impressions;
}

/** Wraps a page's modules. Their positions are measured against it. */
export function ModulePositionRoot({ children }: PropsWithChildren) {
  return (
    <View ref={use(ModuleImpressionContext)?.contentRef} collapsable={false}>
      {children}
    </View>
  );
}

/** Registers a module for position ranking. Pass the result as `onLayout` of its outermost view. */
export function useModulePositionLayout(name: string, enabled = true) {
  const modules = use(ModuleImpressionContext)?.modules;
  const isEnabled = useRef(false);
  const view = useRef<HostInstance>(null);

  useEffect(() => {
    if (!modules || !enabled) return;
    isEnabled.current = true;
    // On Android the first layout event can come before this effect, and there may be no second one.
    if (view.current) modules.set(name, view.current);
    return () => {
      isEnabled.current = false;
      modules.delete(name);
    };
  }, [modules, name, enabled]);

  if (!modules) return undefined;
  return ({ currentTarget, nativeEvent }: LayoutChangeEvent) => {
    // react-native-web passes the view as `nativeEvent.target`.
    view.current = (currentTarget ?? Reflect.get(nativeEvent, 'target')) as HostInstance;
    if (isEnabled.current) modules.set(name, view.current);
  };
}

type ModuleImpressionProps = PropsWithChildren<{ name: string }>;

/** Wraps a card: reports once per visit that the user has seen it, and gives its events their position. */
export function ModuleImpression({ name, children }: ModuleImpressionProps) {
  const { armed, hasReported, subscribe, reportSeen } = useModuleImpressions();
  const isReported = useSyncExternalStore(subscribe, () => hasReported(name));
  const onLayout = useModulePositionLayout(name);
  const view = useInViewImpression({ enabled: armed && !isReported, onInView: () => reportSeen(name) });

  return (
    <Animated.View ref={view} onLayout={onLayout} collapsable={false}>
      {children}
    </Animated.View>
  );
}
