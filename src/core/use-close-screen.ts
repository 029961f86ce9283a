import { useRouter } from 'expo-router';

/** Closes the sheet. Where it was opened in place of another screen, the forecast takes its place. */
export function useLeavePlaces() {
  const router = useRouter();
  return () => {
    if (router.canGoBack()) router.back();
    else router.replace('/');
  };
}
