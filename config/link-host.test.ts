/*
 * Feeds raw ZARVO_LINK_HOST values through the build settings into the intent filters. A name
 * needs a dot, which rules out "true", and its last label must begin with a letter, which rules
 * out 10.0.0.1.
 */
import { readBuildExtras } from './build-settings.ts';
import { toIntentFilters } from './link-host.ts';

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
])('stops the build for the host %j', (host) => expect(() => readHost(host)).toThrow('ZARVO_LINK_HOST'));
