import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { createStore, useStore } from '@/core/store';
import { killSwitch, type OutageState, type OutageStatus, watchOutages } from './outage-state';

export const OutageContext = createContext<OutageState>('none');

export function OutageProvider({ children }: PropsWithChildren) {
  const [store] = useState(() => createStore<OutageStatus>({ shown: 'none' }));
  const { shown } = useStore(store);
  const { isOn: isKillSwitchOn } = useStore(killSwitch);

  useEffect(() => watchOutages(store), [store]);

  return <OutageContext value={isKillSwitchOn ? 'kill-switch' : shown}>{children}</OutageContext>;
}

export const useOutageState = (): OutageState => use(OutageContext);

/** True while the outage toast shows. Pages then render skeletons instead of weather that cannot be refreshed. */
export function useIsServiceOut(): boolean {
  const outage = useOutageState();
  return outage === 'no-internet' || outage === 'service-error';
}
