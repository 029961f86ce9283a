import { router } from 'expo-router';

type NavigationContainer = {
  isReady: () => boolean;
  getRootState: () => { routes: readonly { state?: { key?: string } }[] } | undefined;
  dispatch: (action: { type: string; target: string }) => void;
};

let container: NavigationContainer | null = null;

export function registerNavigationContainerRef(reference: NavigationContainer | null): void {
  container = reference;
}

/** Closes every sheet above the forecast. */
export function dismissToRoot(): void {
  // `dismissAll` pops only the innermost stack, and the preferences have one of their own.
  const target = container?.isReady() ? container.getRootState()?.routes[0]?.state?.key : undefined;
  if (target) container?.dispatch({ type: 'POP_TO_TOP', target });
  else if (router.canDismiss()) router.dismissAll();
}
