import { type Href, router } from 'expo-router';
import { useEffect } from 'react';
import { type IncomingLink, onIncomingLink } from '@packages/platform/incoming-links';
import { redirectSystemPath } from './intake';

async function openIncomingLink(link: IncomingLink) {
  const path = await redirectSystemPath(link);
  if (path) router.navigate(path as Href);
}

/** Does in a browser what the router does on a phone: passes each link through intake and opens the result. */
export function useIncomingLinks(): void {
  useEffect(() => onIncomingLink((link) => void openIncomingLink(link)), []);
}
