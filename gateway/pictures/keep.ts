import { createHash, randomUUID } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { mkdir, readdir, readFile, rename, rm, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';

const painters = join(import.meta.dirname, 'photos');
const root = join(import.meta.dirname, '../../.cache/pictures');

/** Changes whenever a painter does, so that nobody looks at yesterday's pictures. */
const edition = readdirSync(painters)
  .filter((name) => !name.includes('.test.'))
  .reduce((hash, name) => hash.update(readFileSync(join(painters, name))), createHash('sha1'))
  .digest('hex')
  .slice(0, 12);

const underway = new Map<string, Promise<Buffer>>();

/**
 * Reads a file of the picture cache, or makes and keeps it. Whoever asks for it meanwhile gets the same one.
 * The name comes from this folder's own tables and numbers, never from a request as it stands.
 */
export const keep = (name: string, make: () => Promise<Buffer>): Promise<Buffer> => {
  const running = underway.get(name);
  if (running) return running;
  const file = join(root, edition, name);
  const result = readFile(file)
    .catch(async () => {
      const made = await make();
      await store(file, made);
      return made;
    })
    .finally(() => underway.delete(name));
  underway.set(name, result);
  return result;
};

/** Written aside first: a reader never meets half a file. */
const store = async (file: string, content: Buffer): Promise<void> => {
  await mkdir(dirname(file), { recursive: true });
  const draft = `${file}.${randomUUID()}`;
  await writeFile(draft, content);
  await rename(draft, file);
};

/** Throws away what earlier editions of the painters have left behind. */
export const clearOldEditions = async (): Promise<void> => {
  const editions = await readdir(root).catch(() => []);
  const old = editions.filter((name) => name !== edition);
  await Promise.all(old.map((name) => rm(join(root, name), { recursive: true, force: true })));
};
