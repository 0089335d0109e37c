import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { writeLinkAssociations } from './linkAssociations';

const FINGERPRINT = Array(32).fill('A7').join(':');
const site = mkdtempSync(join(tmpdir(), 'site-'));
const inherited = process.env;

afterAll(() => {
  process.env = inherited;
  rmSync(site, { recursive: true });
});

function writeFor(settings: Record<string, string>) {
  process.env = { ...inherited, EXPO_PUBLIC_WEB_ORIGIN: 'https://site.example', ...settings };
  jest.isolateModules(() => writeLinkAssociations(site, require('../../app.config').default));
}

const read = (name: string) => JSON.parse(readFileSync(join(site, '.well-known', name), 'utf8'));

test('the website tells phones which of its links open the app', () => {
  writeFor({
    ORAVINE_APP_ID: 'example.app',
    ORAVINE_APPLE_TEAM_ID: 'ABCDE12345',
    ORAVINE_ANDROID_FINGERPRINTS: `${FINGERPRINT}, ${FINGERPRINT}`,
  });

  const [{ appIDs, components }] = read('apple-app-site-association').applinks.details;
  expect(appIDs).toEqual(['ABCDE12345.example.app']);
  expect(components).toEqual(expect.arrayContaining([{ '/': '/' }, { '/': '/auth/*' }, { '/': '/event/*' }]));
  expect(components).not.toContainEqual({ '/': expect.stringMatching(/^\/?\*|privacy|undefined/) });
  expect(read('assetlinks.json')).toEqual([
    {
      relation: ['delegate_permission/common.handle_all_urls'],
      target: {
        namespace: 'android_app',
        package_name: 'example.app',
        sha256_cert_fingerprints: [FINGERPRINT, FINGERPRINT],
      },
    },
  ]);
});

test('a file is not written if its setting is missing, and a setting that phones would reject causes an error', () => {
  writeFor({ ORAVINE_ANDROID_FINGERPRINTS: FINGERPRINT });
  expect(existsSync(join(site, '.well-known/apple-app-site-association'))).toBe(false);
  expect(() => writeFor({ ORAVINE_ANDROID_FINGERPRINTS: FINGERPRINT.toLowerCase() })).toThrow(
    'ORAVINE_ANDROID_FINGERPRINTS',
  );
});
