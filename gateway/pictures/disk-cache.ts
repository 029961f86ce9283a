import { createHash, randomUUID } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { mkdir, readdir, readFile, rename, rm, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';

const root = join(import.meta.dirname, '../../.cache/pictures');

/** The folders whose code renders the cached pictures. */
const renderers = ['photos', 'maps'] as const;
type Renderer = (typeof renderers)[number];

/** Changes with the folder's source code, which invalidates the cache. */
function versionOf(renderer: Renderer): string {
  const folder = join(import.meta.dirname, renderer);
  const hash = createHash('sha1');
  for (const name of readdirSync(folder)) {
    if (!name.includes('.test.')) hash.update(readFileSync(join(folder, name)));
  }
  return `${renderer}-${hash.digest('hex').slice(0, 12)}`;
}

const versions = { photos: versionOf('photos'), maps: versionOf('maps') };

const inFlight = new Map<string, Promise<Buffer>>();

/**
 * Reads a file from the picture cache, or renders and stores it. Concurrent callers share one render. The name must
 * come from this folder's own tables, never straight from a request.
 */
export function cached(renderer: Renderer, name: string, render: () => Promise<Buffer>): Promise<Buffer> {
  const file = join(root, versions[renderer], name);
  const pending = inFlight.get(file);
  if (pending) return pending;
  const result = readFile(file)
    .catch(async () => {
      const content = await render();
      await store(file, content);
      return content;
    })
    .finally(() => inFlight.delete(file));
  inFlight.set(file, result);
  return result;
}

/** Writes a temporary file and renames it, so that a reader never sees half a file. */
async function store(file: string, content: Buffer): Promise<void> {
  await mkdir(dirname(file), { recursive: true });
  const temporary = `${file}.${randomUUID()}`;
  await writeFile(temporary, content);
  await rename(temporary, file);
}

/** Deletes the files of earlier versions. */
export async function clearOldVersions(): Promise<void> {
  const current: string[] = Object.values(versions);
  const found = await readdir(root).catch(() => []);
  const old = found.filter((name) => !current.includes(name));
  await Promise.all(old.map((name) => rm(join(root, name), { recursive: true, force: true })));
}
