import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

const LICENSE_FILE = /^((un)?licen[cs]e|notice|copying|copyright)/i;

/** What has to go wherever the package goes: its licence and notices, or at least the licence's name. */
function readLicense(folder, name = 'not named') {
  const files = existsSync(folder) ? readdirSync(folder, { withFileTypes: true }) : [];
  const texts = files
    .filter((file) => file.isFile() && LICENSE_FILE.test(file.name))
    .map((file) => readFileSync(join(folder, file.name), 'utf8').trim());
  return texts.join('\n\n') || `Licence: ${name}`;
}

/** Writes LICENSES.md and the licences of the packages that the application can contain to one text file. */
export function writeLicenses(root, file) {
  const { packages } = JSON.parse(readFileSync(join(root, 'package-lock.json'), 'utf8'));
  const ownersByText = new Map();
  for (const [path, { version, license, dev, os }] of Object.entries(packages)) {
    // A package for one operating system is a tool of the build.
    if (path === '' || dev || os) continue;
    const text = readLicense(join(root, path), license);
    const owner = `${path.split('node_modules/').at(-1)} ${version}`;
    ownersByText.set(text, (ownersByText.get(text) ?? new Set()).add(owner));
  }

  const sections = [...ownersByText].map(([text, owners]) => `${[...owners].join('\n')}\n\n${text}\n`);
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(
    file,
    [readFileSync(join(root, 'LICENSES.md'), 'utf8'), ...sections].join(`\n${'='.repeat(80)}\n\n`),
  );
}
