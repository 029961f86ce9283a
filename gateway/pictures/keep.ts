import { createHash, randomUUID } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { mkdir, readdir, readFile, rename, rm, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';

const root = join(import.meta.dirname, '../../.cache/pictures');

/** The folders whose programs make the pictures that are kept. */
const workshops = ['photos', 'maps'] as const;
type Workshop = (typeof workshops)[number];

/** Changes whenever one of the programs does, so that nobody looks at yesterday's pictures. */
function editionOf(workshop: Workshop): string {
  const folder = join(import.meta.dirname, workshop);
  const hash = createHash('sha1');
  for (const name of readdirSync(folder)) {
    if (!name.includes('.test.')) hash.update(readFileSync(join(folder, name)));
  }
  return `${workshop}-${hash.digest('hex').slice(0, 12)}`;
}

const editions = { photos: editionOf('photos'), maps: editionOf('maps') };

const underway = new Map<string, Promise<Buffer>>();

/**
 * Reads a file of the picture cache, or makes and keeps it. Whoever asks for it meanwhile gets the same one.
 * The name comes from this folder's own tables and numbers, never from a request as it stands.
 */
export function keep(workshop: Workshop, name: string, make: () => Promise<Buffer>): Promise<Buffer> {
  const file = join(root, editions[workshop], name);
  const running = underway.get(file);
  if (running) return running;
  const result = readFile(file)
    .catch(async () => {
      const made = await make();
      await store(file, made);
      return made;
    })
    .finally(() => underway.delete(file));
  underway.set(file, result);
  return result;
}

/** Written aside first: a reader never meets half a file. */
async function store(file: string, content: Buffer): Promise<void> {
  await mkdir(dirname(file), { recursive: true });
  const draft = `${file}.${randomUUID()}`;
  await writeFile(draft, content);
  await rename(draft, file);
}

/** Throws away what earlier editions have left behind. */
export async function clearOldEditions(): Promise<void> {
  const current: string[] = Object.values(editions);
  const found = await readdir(root).catch(() => []);
  const old = found.filter((name) => !current.includes(name));
  await Promise.all(old.map((name) => rm(join(root, name), { recursive: true, force: true })));
}
