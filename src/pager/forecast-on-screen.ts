import { usePathname } from 'expo-router';
import { useOnboarding } from '@/core/onboarding';

/** False while the first steps take the place of the forecast, and while any sheet or page lies over it. */
export function useIsForecastOnScreen(): boolean {
  const { isHydrated, isComplete } = useOnboarding();
  return usePathname() === '/' && isHydrated && isComplete;
}
