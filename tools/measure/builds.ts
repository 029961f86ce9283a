import { readdirSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';

const filesIn = (folder: string, ending: string) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((name) => name.endsWith(ending))
    .map((name) => join(folder, name));

const sumSizes = (files: string[]) => files.reduce((sum, file) => sum + statSync(file).size, 0);

/** The bytecode of an Android export. It has the size of a release if exported with `--source-maps`. */
export const measureBytecode = (androidExport: string): number => sumSizes(filesIn(androidExport, '.hbc'));

/** The images and videos of an Android export. Its files have no extensions, so the manifest is consulted. */
export function measureMedia(androidExport: string): number {
  const { fileMetadata } = JSON.parse(readFileSync(join(androidExport, 'metadata.json'), 'utf8'));
  const assets: { path: string; ext: string }[] = fileMetadata.android.assets;
  const media = assets.filter(({ ext }) => /^(png|jpe?g|webp|gif|webm|mp4)$/.test(ext));
  return sumSizes([...new Set(media.map(({ path }) => join(androidExport, path)))]);
}
