import { mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

import type { ExpoConfig } from 'expo/config';

const TEAM_ID = /^[\dA-Z]{10}$/;
const FINGERPRINT = /^([\dA-F]{2}:){31}[\dA-F]{2}$/;

function readValues(name: string, pattern: RegExp, expected: string): string[] {
  const values = (process.env[name] ?? '').split(',').flatMap((value) => value.trim() || []);
  const faulty = values.find((value) => !pattern.test(value));
  if (faulty) throw new Error(`${name} has "${faulty}". Set it to ${expected}.`);
  return values;
}

/**
 * Writes the two files that a phone requests from a website before it opens the site's links in the app. Apple's file
 * is for associated domains, and Google's is for digital asset links.
 */
export function writeLinkAssociations(siteDir: string, { ios, android }: ExpoConfig): void {
  const teamIds = readValues('ORAVINE_APPLE_TEAM_ID', TEAM_ID, 'the ten letters and digits that Apple shows');
  const fingerprints = readValues(
    'ORAVINE_ANDROID_FINGERPRINTS',
    FINGERPRINT,
    'SHA-256 fingerprints such as "14:6D:…:44:E5", with commas between them',
  );
  const links = (android?.intentFilters ?? []).flatMap(({ data }) => data ?? []);

  const dir = join(siteDir, '.well-known');
  rmSync(dir, { recursive: true, force: true });
  if (links.length === 0) return;
  mkdirSync(dir);
  const write = (name: string, content: unknown) =>
    writeFileSync(join(dir, name), `${JSON.stringify(content, null, 2)}\n`);

  if (teamIds.length > 0) {
    const appIDs = teamIds.map((teamId) => `${teamId}.${ios?.bundleIdentifier}`);
    const components = links.map(({ path, pathPrefix }) => ({ '/': path ?? `${pathPrefix}*` }));
    write('apple-app-site-association', { applinks: { details: [{ appIDs, components }] } });
  }
  if (fingerprints.length > 0) {
    const target = {
      namespace: 'android_app',
      package_name: android?.package,
      sha256_cert_fingerprints: fingerprints,
    };
    write('assetlinks.json', [{ relation: ['delegate_permission/common.handle_all_urls'], target }]);
  }
}
