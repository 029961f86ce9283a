import {
  createContext,
  type PropsWithChildren,
  type RefObject,
  use,
  useEffect,
  useRef,
  useState,
} from 'react';
import { type HostInstance, type LayoutChangeEvent, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { createStore, type Store, useStore } from '@/core/store';
import { logModuleImpression } from './facade';
import { useInViewImpression } from './in-view';
import { rankModules, setActiveModulePositions } from './module-positions';

type Page = {
  /** The root of the content, from which positions are measured. */
  contentRef: RefObject<HostInstance | null>;
  /** The outermost views of the modules that have a position. */
  modules: Map<string, HostInstance>;
  /** The modules that the user has seen since the page came to the front. */
  reported: Store<Record<string, boolean>>;
  /** Reports a module once in a visit, however often it is called. */
  reportSeen: (name: string) => void;
};

type ModuleImpressions = Page & {
  /** Whether impressions may be reported now. */
  armed: boolean;
};

function createPage(): Page {
  const reported = createStore<Record<string, boolean>>({});
  return {
    contentRef: { current: null },
    modules: new Map(),
    reported,
    reportSeen(name) {
      if (reported.get()[name]) return;
      reported.set({ [name]: true });
      logModuleImpression({ eventDescription: 'module_impression', moduleName: name });
    },
  };
}

function startNewVisit({ reported }: Page) {
  reported.set(Object.fromEntries(Object.keys(reported.get()).map((name) => [name, false])));
}

/** Measured only when an event asks for it, so cards that move cost nothing, and the answer is never out of date. */
function findPosition({ contentRef, modules }: Page, name: string): number | undefined {
  const root = contentRef.current?.getBoundingClientRect();
  if (!root) return undefined;
  const layouts = [...modules].map(([module, view]) => {
    const { x, y } = view.getBoundingClientRect();
    return [module, { x: x - root.x, y: y - root.y }] as const;
  });
  return rankModules(new Map(layouts)).get(name);
}

const ModuleImpressionContext = createContext<ModuleImpressions | null>(null);

type ProviderProps = PropsWithChildren<{
  armed: boolean;
  /** Whether the page is the current one of the pager. When it stops being that, a visit ends. */
  isActivePage: boolean;
  /** A screen that covers the page interrupts the visit without ending it. */
  isRouteFocused?: boolean;
}>;

/** Remembers for one forecast page which of its modules the user has seen, and where they are. */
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
    if (!isActivePage) startNewVisit(page);
  }, [isActivePage, page]);

  return <ModuleImpressionContext value={{ ...page, armed }}>{children}</ModuleImpressionContext>;
}

export function useModuleImpressions(): ModuleImpressions {
  const impressions = use(ModuleImpressionContext);
  if (!impressions) throw new Error('useModuleImpressions must be used within a ModuleImpressionProvider');
  return impressions;
}

/** Lies around the modules of a page. */
export function ModulePositionRoot({ children }: PropsWithChildren) {
  return (
    <View ref={use(ModuleImpressionContext)?.contentRef} collapsable={false}>
      {children}
    </View>
  );
}

/** Gives a module its position on the page. The handler belongs on the module's outermost view. */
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
    // A browser names the view in the inner event.
    view.current = (currentTarget ?? Reflect.get(nativeEvent, 'target')) as HostInstance;
    if (isEnabled.current) modules.set(name, view.current);
  };
}

type ModuleImpressionProps = PropsWithChildren<{ name: string }>;

/** Wraps a card: reports once per visit that the user has seen it, and gives its events their position. */
export function ModuleImpression({ name, children }: ModuleImpressionProps) {
  const { armed, reported, reportSeen } = useModuleImpressions();
  const isReported = useStore(reported)[name] ?? false;
  const onLayout = useModulePositionLayout(name);
  const view = useInViewImpression({ enabled: armed && !isReported, onInView: () => reportSeen(name) });

  return (
    <Animated.View ref={view} onLayout={onLayout} collapsable={false}>
      {children}
    </Animated.View>
  );
}
