/*
 * Checks the host settings from the environment to the intent filters, the default for shared
 * links in each kind of build, and that the documentation keeps up with the code. The readers get
 * plain objects, so the machine's own variables play no part.
 */
import { readFileSync } from 'node:fs';
import { FOR_DEVICE } from '../tools/environment.mjs';
import { readAndroidBuild } from './android-build.ts';
import { type Environment, readBuildExtras } from './build-settings.ts';
import { toIntentFilters } from './intent-filters.ts';

const readHost = (ZARVO_LINK_HOST: string) => readBuildExtras({ ZARVO_LINK_HOST }).universalLinkHost;

it('registers the configured host in lower case, and nothing for an empty one', () => {
  expect(toIntentFilters(readHost('Sky.My-Site.example'))).toMatchObject([
    { data: [{ host: 'sky.my-site.example' }] },
  ]);
  expect(toIntentFilters(readHost(''))).toEqual([]);
});

it.each([
  'https://a.example',
  'a.example/',
  'a.example:443',
  '*.example',
  'a..example',
  ' ',
  'true',
  '10.0.0.1',
])('stops the build for the host %j', (host) => {
  expect(() => readHost(host)).toThrow('ZARVO_LINK_HOST');
  expect(() => readBuildExtras({ ZARVO_SHARE_HOST: host })).toThrow('ZARVO_SHARE_HOST');
});

it('replaces the host of shared links in a store build only when one is set', () => {
  const store = { ZARVO_BUILD_PROFILE: 'production', FEATURE_ENVIRONMENT: 'release' };
  expect(readBuildExtras({}).shareHost).toBe('weather.zarvo.example');
  expect(readBuildExtras(store).shareHost).toBe('');
  expect(readBuildExtras({ ...store, ZARVO_SHARE_HOST: 'sky.example' }).shareHost).toBe('sky.example');
});

it('documents every setting', () => {
  const read = new Set<string>();
  const values: Environment = { ...FOR_DEVICE, ZARVO_GATEWAY_URL: 'https://gateway.example/graphql' };
  // Notes each name the readers ask for, set or not, so a new setting is caught without a list to
  // maintain.
  const environment = new Proxy(values, {
    get(_, name: string) {
      read.add(name);
      return values[name];
    },
  });
  readBuildExtras(environment);
  readAndroidBuild(environment);

  const page = readFileSync('docs/settings.md', 'utf8');
  // The two exceptions stand in the order in which they are first read: `CI` by the extras, the
  // target by the Android reader.
  expect([...read].filter((name) => !page.includes(`\`${name}\``))).toEqual(['CI', 'ZARVO_BUILD_TARGET']);
});
