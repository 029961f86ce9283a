import { createContext, type PropsWithChildren, use, useEffect, useState } from 'react';
import { createStore, useStore } from '@/core/store';
import { type OutageFacts, type OutageState, watchOutages } from './outage-state';

/** Without a holder above it, a reader takes the service to be well. */
export const OutageContext = createContext<OutageState>('none');

export function OutageProvider({ children }: PropsWithChildren) {
  const [store] = useState(() => createStore<OutageFacts>({ shown: 'none', isKillSwitchOn: false }));
  const { shown, isKillSwitchOn } = useStore(store);

  useEffect(() => watchOutages(store), [store]);

  return <OutageContext value={isKillSwitchOn ? 'kill-switch' : shown}>{children}</OutageContext>;
}

export const useOutageState = (): OutageState => use(OutageContext);

/** Whether a page should rather show placeholders than weather that nobody can renew. */
export function useIsServiceOut(): boolean {
  const outage = useOutageState();
  return outage === 'no-internet' || outage === 'service-error';
}
