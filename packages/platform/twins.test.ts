import { readdirSync, readFileSync } from 'node:fs';

it('lists every Android file in twins.ts', () => {
  const list = readFileSync(`${import.meta.dirname}/twins.ts`, 'utf8');
  const phoneSides = readdirSync(import.meta.dirname).filter((name) => name.includes('.android.'));

  expect(phoneSides.length).toBeGreaterThan(20);
  expect(phoneSides.filter((name) => !list.includes(`'./${name.replace(/\.tsx?$/, '')}'`))).toEqual([]);
});
