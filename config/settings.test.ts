import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

import { switchSetting, urlSetting } from './settings';

afterEach(() => {
  globalThis.__ORAVINE_SETTINGS__ = undefined;
  jest.restoreAllMocks();
});

test("the server's value replaces the one in the build", () => {
  globalThis.__ORAVINE_SETTINGS__ = { EXPO_PUBLIC_SITE: ' http://127.0.0.1:4000/ ' };
  expect(urlSetting('SITE', 'https://built.example')).toBe('http://127.0.0.1:4000');
  expect(switchSetting('SWITCH', ' YES ', false)).toBe(true);
});

test('a warning names each setting with an invalid value, and the default is used', () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  expect(urlSetting('SITE', 'javascript:alert(1)', 'https://safe.example')).toBe('https://safe.example');
  expect(switchSetting('SWITCH', 'on', false)).toBe(false);
  expect(warn.mock.calls.join()).toMatch(/EXPO_PUBLIC_SITE.*EXPO_PUBLIC_SWITCH/);
});

test('every setting has the same name in the build, at run time and in .env.example', () => {
  const example = readFileSync(join(__dirname, '../.env.example'), 'utf8');
  const source = readdirSync(__dirname)
    .filter((file) => /^\w+\.ts$/.test(file))
    .map((file) => readFileSync(join(__dirname, file), 'utf8'))
    .join('\n');
  const settings = [...source.matchAll(/Setting\(\s*'(\w+)',\s*process\.env\.(\w+)/g)];

  const faulty = settings.filter(
    ([, name, variable]) => variable !== `EXPO_PUBLIC_${name}` || !example.includes(`${variable}=`),
  );
  expect(settings).not.toHaveLength(0);
  expect(faulty.map(([, name]) => name)).toEqual([]);
});
