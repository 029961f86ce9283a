/*
 * Answers requests for the files of one folder, and sends index.html for extensionless paths that
 * match no file. Each request goes through `findFile`, gets its type and cache header from the
 * file's name, and is then read from disk. Bodies worth compressing take a further step through a
 * map that the requests share, keyed by encoding, modification time and file.
 */
import { readFile, stat } from 'node:fs/promises';
import { extname, join, resolve, sep } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';

const contentTypes: Readonly<Record<string, string>> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.map': 'application/json; charset=utf-8',
  '.png': 'image/png',
  '.svg': 'image/svg+xml; charset=utf-8',
  '.ttf': 'font/ttf',
  '.txt': 'text/plain; charset=utf-8',
  '.wasm': 'application/wasm',
  '.webm': 'video/webm',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
};
/**
 * JPEG, PNG, WebP, WebM and WOFF2 are compressed formats already, so they are left out.
 */
const compressible = /^(text\/|application\/(json|wasm)|image\/(svg|x-icon)|font\/ttf)/;
const MIN_COMPRESSED_BYTES = 1024;

const compressors = {
  br: (content: Buffer) =>
    promisify(brotliCompress)(content, { params: { [constants.BROTLI_PARAM_QUALITY]: 6 } }),
  gzip: promisify(gzip) as (content: Buffer) => Promise<Buffer>,
};
type Encoding = keyof typeof compressors;

/** A file with a content hash in its name is immutable. */
const hashedName = /[-.][0-9a-f]{20,}\./;

type StaticFile = { body: Buffer; headers: Record<string, string> };

/** Serves a built application. A path without a file is a route, and gets index.html. */
export function createStaticFiles(webRoot: string) {
  const rootFolder = resolve(webRoot);
  const compressed = new Map<string, Promise<Buffer>>();

  /** Undefined for a folder, a missing file or a path outside the root. */
  async function findFile(path: string) {
    const file = join(rootFolder, path);
    // `join` has resolved any ".." by now, so the prefix is compared with the final path. The
    // separator matters: without it, /srv/web-old would pass for a file inside /srv/web.
    if (path.includes('\0') || !file.startsWith(rootFolder + sep)) return undefined;
    const found = await stat(file).catch(() => undefined);
    return found?.isFile() ? { file, version: found.mtimeMs } : undefined;
  }

  return async (path: string, acceptedEncodings: string): Promise<StaticFile | undefined> => {
    // "/places/7" may fall back to index.html, but a missing "/app.js" stays undefined, so a
    // script request is not answered with HTML.
    const isRoute = extname(path) === '';
    const found = (await findFile(path)) ?? (isRoute ? await findFile('index.html') : undefined);
    if (!found) return undefined;

    const type = contentTypes[extname(found.file)] ?? 'application/octet-stream';
    const headers: Record<string, string> = {
      'content-type': type,
      'cache-control': hashedName.test(found.file) ? 'public, max-age=31536000, immutable' : 'no-cache',
    };
    const content = await readFile(found.file);
    if (!compressible.test(type) || content.length < MIN_COMPRESSED_BYTES) return { body: content, headers };

    // Set even if no encoding matches below, because the plain body was also chosen by that header
    // and a shared cache must know it.
    headers.vary = 'accept-encoding';
    // The key order of `compressors` is the preference: a client that accepts both gets br.
    const encoding = (Object.keys(compressors) as Encoding[]).find((name) =>
      acceptedEncodings.includes(name),
    );
    if (!encoding) return { body: content, headers };
    const key = `${encoding} ${found.version} ${found.file}`;
    // The map holds promises, and nothing is awaited between `get` and `set`, so simultaneous
    // requests for one file share a single compression.
    const body = compressed.get(key) ?? compressors[encoding](content);
    compressed.set(key, body);
    return { body: await body, headers: { ...headers, 'content-encoding': encoding } };
  };
}
