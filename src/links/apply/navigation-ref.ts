import { type Href, router } from 'expo-router';

type NavigationContainer = {
  isReady: () => boolean;
  getRootState: () => { routes: readonly { state?: { key?: string } }[] } | undefined;
  dispatch: (action: { type: string; target: string }) => void;
};

let container: NavigationContainer | null = null;

export function registerNavigationContainerRef(reference: NavigationContainer | null): void {
  container = reference;
}

/**
 * The router throws while Android replaces the React root. Nothing is open then, and the next root handles the link or the
 * notification again.
 */
function isRouterMounted(): boolean {
  try {
    router.canDismiss();
    return true;
  } catch {
    return false;
  }
}

export function navigate(href: Href): void {
  if (isRouterMounted()) router.navigate(href);
}

/** Closes every sheet above the forecast. */
export function dismissToRoot(): void {
  // `dismissAll` pops only the innermost stack, and the preferences have one of their own.
  const target = container?.isReady() ? container.getRootState()?.routes[0]?.state?.key : undefined;
  if (target) container?.dispatch({ type: 'POP_TO_TOP', target });
  else if (isRouterMounted() && router.canDismiss()) router.dismissAll();
}
