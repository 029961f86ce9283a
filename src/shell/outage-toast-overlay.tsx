import { useOutageState } from '@/core/outage';
import { OutageToast } from './outage-toast';

export function OutageToastOverlay() {
  const state = useOutageState();
  return (state === 'no-internet' || state === 'service-error') && <OutageToast variant={state} />;
}
