import { getFunctions, httpsCallable } from '@react-native-firebase/functions';

export const callFunction = async (name: string, payload: object): Promise<unknown> =>
  (await httpsCallable(getFunctions(), name)(payload)).data;
