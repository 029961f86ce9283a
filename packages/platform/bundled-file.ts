import { Asset } from 'expo-asset';

/** The URI of a bundled asset: a local file where the platform can provide one. */
export async function getBundledFileUri(file: number): Promise<string> {
  const { localUri, uri } = await Asset.fromModule(file).downloadAsync();
  return localUri ?? uri;
}
