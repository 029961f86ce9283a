import { useOutageState } from '@/core/outage';

/** Whether the page should rather show placeholders than weather that nobody can renew. */
export function useIsServiceOut(): boolean {
  const outage = useOutageState();
  return outage === 'no-internet' || outage === 'service-error';
}
