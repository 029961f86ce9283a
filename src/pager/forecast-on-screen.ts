import { usePathname } from 'expo-router';
import { useOnboarding } from '@/core/onboarding';

/** False during onboarding, and while another route covers the forecast. */
export function useIsForecastOnScreen(): boolean {
  const { isHydrated, isComplete } = useOnboarding();
  return usePathname() === '/' && isHydrated && isComplete;
}
