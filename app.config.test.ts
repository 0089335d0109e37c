import { execFileSync } from 'node:child_process';
import { existsSync, readdirSync, readFileSync } from 'node:fs';

import { z } from 'zod';

import { SUPPORTED_LANGUAGES } from '@i18n/languages';

import { PATCHES, patchSource } from './app.config';

/**
 * If a feature needs another permission, add it here. If only a package asks for it, add it to `blockedPermissions`.
 */
const ANDROID_PERMISSIONS = [
  'ACCESS_COARSE_LOCATION',
  'ACCESS_FINE_LOCATION',
  'ACCESS_NETWORK_STATE',
  'BLUETOOTH',
  'BLUETOOTH_CONNECT',
  'CAMERA',
  'INTERNET',
  'MODIFY_AUDIO_SETTINGS',
  'POST_NOTIFICATIONS',
  'READ_CONTACTS',
  'READ_EXTERNAL_STORAGE',
  'RECEIVE_BOOT_COMPLETED',
  'RECORD_AUDIO',
  'USE_BIOMETRIC',
  'USE_FINGERPRINT',
  'VIBRATE',
  'WAKE_LOCK',
  'WRITE_EXTERNAL_STORAGE',
];

const permissionShape = z.object({
  $: z.object({ 'android:name': z.string(), 'tools:node': z.string().optional() }),
});
const configShape = z.object({
  _internal: z.object({
    modResults: z.object({
      android: z.object({
        manifest: z.object({ manifest: z.object({ 'uses-permission': z.array(permissionShape) }) }),
      }),
      ios: z.object({ infoPlist: z.record(z.string(), z.unknown()) }),
    }),
  }),
});

/** Reads the native settings that result from the app's configuration and the packages' plugins. */
function readNativeProjects() {
  const args = ['node_modules/expo/bin/cli', 'config', '--type', 'introspect', '--json'];
  const output = execFileSync(process.execPath, args, {
    encoding: 'utf8',
    stdio: ['ignore', 'pipe', 'ignore'],
  });
  return configShape.parse(JSON.parse(output))._internal.modResults;
}

/** The build merges these permissions into the app's manifest. */
function listPackagePermissions(): string[] {
  const packages = readdirSync('node_modules').flatMap((name) =>
    name.startsWith('@') ? readdirSync(`node_modules/${name}`).map((inner) => `${name}/${inner}`) : name,
  );
  return packages
    .map((name) => `node_modules/${name}/android/src/main/AndroidManifest.xml`)
    .filter((file) => existsSync(file))
    .flatMap((file) => [
      ...readFileSync(file, 'utf8').matchAll(/<uses-permission[^>]*?android:name="([^"]+)"/g),
    ])
    .map(([, permission = '']) => permission);
}

const { android, ios } = readNativeProjects();

test('Android asks only for the permissions that the app uses', () => {
  const declared = android.manifest.manifest['uses-permission'].map(({ $ }) => $);
  const blocked = declared
    .filter((item) => item['tools:node'] === 'remove')
    .map((item) => item['android:name']);
  const asked = new Set([...declared.map((item) => item['android:name']), ...listPackagePermissions()]);
  for (const permission of blocked) asked.delete(permission);

  expect([...asked].sort()).toEqual(ANDROID_PERMISSIONS.map((name) => `android.permission.${name}`));
});

test('the iPhone app starts if it was built with Xcode 27 or newer', () => {
  expect(ios.infoPlist).toHaveProperty('UIApplicationSceneManifest');
});

const readPrompts = (language: string): Record<string, string> =>
  JSON.parse(readFileSync(`i18n/permissionPrompts/${language}.json`, 'utf8')).ios;

test('every permission prompt on iOS has the app’s own text, in every language', () => {
  const prompts = Object.entries(ios.infoPlist).filter(([key]) => key.endsWith('UsageDescription'));

  expect(Object.fromEntries(prompts)).toEqual(readPrompts('en'));
  for (const language of SUPPORTED_LANGUAGES) {
    const translated = Object.keys(readPrompts(language)).sort();
    expect({ language, translated }).toEqual({ language, translated: prompts.map(([key]) => key).sort() });
  }
});

test.each(Object.entries(PATCHES))(
  'the patch of %s fits the installed package, and is applied only once',
  (name, lines) => {
    const patched = patchSource(name, readFileSync(`node_modules/${name}`, 'utf8'));
    for (const [, added] of lines) expect(patched.split(added)).toHaveLength(2);
    expect(patchSource(name, patched)).toBe(patched);
  },
);
