import { useRouter } from 'expo-router';

/** Goes back. A screen with no history behind it, as after `replace`, gives way to the forecast. */
export function useCloseScreen() {
  const router = useRouter();
  return () => {
    if (router.canGoBack()) router.back();
    else router.replace('/');
  };
}
