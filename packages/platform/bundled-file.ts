import { Asset } from 'expo-asset';

/** The address of a file that comes with the application, on the device itself wherever it can be kept there. */
export async function getBundledFileAddress(file: number): Promise<string> {
  const { localUri, uri } = await Asset.fromModule(file).downloadAsync();
  return localUri ?? uri;
}
