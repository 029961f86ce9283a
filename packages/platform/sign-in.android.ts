import { getAuth, signInAnonymously as signIn } from '@react-native-firebase/auth';

export const isSignedIn = (): boolean => getAuth().currentUser !== null;

export async function signInAnonymously(): Promise<void> {
  await signIn(getAuth());
}
