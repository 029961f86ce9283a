import { useRouter } from 'expo-router';

/** Goes back, or to the forecast when there is no history, as after `replace`. */
export function useCloseScreen() {
  const router = useRouter();
  return () => {
    if (router.canGoBack()) router.back();
    else router.replace('/');
  };
}
