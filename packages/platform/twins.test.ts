import { readdirSync, readFileSync } from 'node:fs';

it('lists every phone side among the twins that the compiler compares', () => {
  const list = readFileSync(`${import.meta.dirname}/twins.ts`, 'utf8');
  const phoneSides = readdirSync(import.meta.dirname).filter((name) => name.includes('.android.'));

  expect(phoneSides.length).toBeGreaterThan(20);
  expect(phoneSides.filter((name) => !list.includes(`'./${name.replace(/\.tsx?$/, '')}'`))).toEqual([]);
});
