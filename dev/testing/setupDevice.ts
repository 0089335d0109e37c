import { readdirSync } from 'node:fs';
import { join } from 'node:path';

import type * as TestingLibrary from '@testing-library/react-native';

import { PATIENCE_MS } from './patience';

// Each file in fakes/ replaces the adapter at the same path in src/platform/.
const fakes = readdirSync(join(__dirname, 'fakes'), { recursive: true, encoding: 'utf8' });
for (const file of fakes.filter((entry) => entry.endsWith('.ts'))) {
  const adapter = file.slice(0, -'.ts'.length);
  jest.doMock(`@/platform/${adapter}`, () => jest.requireActual(`./fakes/${adapter}`));
}

// The library's default timeout is only a second. The library is loaded only by tests that render.
jest.doMock('@testing-library/react-native', () => {
  const library = jest.requireActual<typeof TestingLibrary>('@testing-library/react-native');
  library.configure({ asyncUtilTimeout: PATIENCE_MS });
  return library;
});

// The JavaScript engine of phones returns the results of `matchAll` without named groups.
const { matchAll } = String.prototype;
String.prototype.matchAll = function* matchAllOnPhone(pattern) {
  for (const found of matchAll.call(this, pattern)) yield Object.assign(found, { groups: undefined });
  return undefined;
};

// The engine of iPhones splits the name of a time zone such as "GMT+2" before its plus or minus sign.
const { formatToParts } = Intl.DateTimeFormat.prototype;
Intl.DateTimeFormat.prototype.formatToParts = function formatToPartsOnIphone(date) {
  return formatToParts
    .call(this, date)
    .flatMap(({ type, value }) => value.split(/(?=[+-])/).map((part) => ({ type, value: part })));
};

process.env.EXPO_PUBLIC_ENABLE_BACKEND_WRITES = 'true';

// Timers that the app runs every minute must not keep a finished test file running.
const { setInterval: startInterval } = globalThis;
const startLooseInterval = (...args: Parameters<typeof startInterval>) => startInterval(...args).unref();
Object.assign(globalThis, { setInterval: startLooseInterval });

// The app's own tagged log lines, which APP_LOGS=1 shows, and the backend client's warning about Node 20.
const QUIET_LINES = /^\[[\w :.-]+\]( |$)|Node\.js 20 and below/;

if (!process.env.APP_LOGS) {
  for (const channel of ['debug', 'log', 'warn'] as const) {
    const print = console[channel].bind(console);
    console[channel] = (...parts: unknown[]) => {
      if (!QUIET_LINES.test(String(parts[0]))) print(...parts);
    };
  }
}
