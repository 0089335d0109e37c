import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

import { WebSocket } from 'ws';

const ADAPTERS = join(__dirname, '../../src/platform');
const DEVICE_LIBRARY =
  /['"]((?:expo|@expo\/|react-native|@react-native|@livekit\/|livekit-|posthog-)[^'"\s]*)['"]/g;

/** A library on which every property exists and does nothing when called, so that every adapter can be imported. */
function createInertLibrary(): object {
  const members = new Map<string | symbol, unknown>([
    ['__esModule', true],
    ['then', undefined],
    [Symbol.toPrimitive, () => ''],
  ]);
  return new Proxy(function inert() {}, {
    get(_target, name) {
      if (!members.has(name)) members.set(name, createInertLibrary());
      return members.get(name);
    },
  });
}

function findDeviceLibraries(): Set<string> {
  const source = readdirSync(ADAPTERS, { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.tsx?$/.test(file))
    .map((file) => readFileSync(join(ADAPTERS, file), 'utf8'))
    .join('\n');
  return new Set(Array.from(source.matchAll(DEVICE_LIBRARY)).flatMap(([, name]) => name ?? []));
}

for (const library of findDeviceLibraries().add('expo-router')) {
  jest.doMock(library, createInertLibrary, { virtual: true });
}

// Node 20 has no built-in WebSocket.
Object.assign(globalThis, { __DEV__: false, WebSocket });

// Hooks are also tested here with the real backend. Without this setting, React warns about its test renderer.
Object.assign(globalThis, { IS_REACT_NATIVE_TEST_ENVIRONMENT: true });
