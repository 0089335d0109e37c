/*
 * Checks how the sign-in storage writes, reads, replaces and deletes values, down to the exact
 * keys that remain. Values go in through `storage`, or straight into the `device` maps to imitate
 * older formats and damage. The maps are emptied after each test, so generations start from 1
 * again.
 */
import { device } from '@dev/testing/device';

import * as tabs from '@/platform/app/otherTabs';
import { secureStorage } from '@/platform/storage/secureStorage';

import { createSupabaseAuthStorage } from './authStorage';
import { readChunkedSecureItem } from './chunkedSecureStorage';

const storage = createSupabaseAuthStorage();
const storedKeys = () => [...device.secureStorage.keys()].sort();

afterEach(() => {
  jest.restoreAllMocks();
  device.secureStorage.clear();
  device.storage.clear();
});

test('simultaneous writes are stored in order, and only the last generation remains', async () => {
  // One character over the chunk size of 1800, so the third write needs two chunks, `__0` and
  // `__1`, and a count in `__n`.
  const last = 'c'.repeat(1801);
  await Promise.all(['a'.repeat(5000), 'b', last].map((value) => storage.setItem('k', value)));

  expect(await storage.getItem('k')).toBe(last);
  expect(storedKeys()).toEqual(['k__g', 'k__g3__0', 'k__g3__1', 'k__g3__n']);
});

// The old value is generation 1. Writing 3000 characters as generation 2 sets its chunks, then
// `__n`, then the pointer `k__g`, so a failure at any of these keys leaves the pointer at 1.
test.each(['k__g2__1', 'k__g2__n', 'k__g'])(
  'a write that is interrupted at %s keeps the old value',
  async (brokenKey) => {
    const old = 'old'.repeat(1000);
    await storage.setItem('k', old);
    jest.spyOn(secureStorage, 'setItem').mockImplementation(async (key, value) => {
      if (key === brokenKey) throw new Error('power lost');
      device.secureStorage.set(key, value);
    });

    await expect(storage.setItem('k', 'new'.repeat(1000))).rejects.toThrow('power lost');
    expect(await storage.getItem('k')).toBe(old);
  },
);

test('a value survives if it would be cut inside an emoji', async () => {
  // A plain map would keep half an emoji and hide a bad cut, but the round trip through UTF-8
  // replaces it. The emoji takes the two units at 1799 and 1800, so a cut after 1800 units would
  // split it.
  jest.spyOn(secureStorage, 'setItem').mockImplementation(async (key, value) => {
    device.secureStorage.set(key, Buffer.from(value).toString());
  });
  const value = `${'a'.repeat(1799)}🎉`;
  await storage.setItem('k', value);
  expect(await storage.getItem('k')).toBe(value);
});

test('values in the older formats are read, and an unencrypted value is moved to the secure storage', async () => {
  device.secureStorage.set('chunks__n', '2').set('chunks__0', 'ab').set('chunks__1', 'c');
  device.storage.set('plain', 'token');

  expect(await storage.getItem('chunks')).toBe('abc');
  expect(await storage.getItem('plain')).toBe('token');
  await storage.removeItem('chunks');
  expect(device.storage.size).toBe(0);
  expect(storedKeys()).toEqual(['plain__g', 'plain__g1']);
});

test.each([
  ['secure_store_invalid_metadata', { k__g: 'abc' }],
  ['secure_store_incomplete_generation', { k__g: '1' }],
  ['secure_store_incomplete_value', { k__g: '1', k__g1__n: '2', k__g1__0: 'a' }],
])(
  'a damaged value (%s) counts as missing, and is deleted unless another tab may be replacing it',
  async (error, stored) => {
    const otherTabs = jest.spyOn(tabs, 'mayHaveOtherTabs').mockReturnValue(true);
    device.secureStorage = new Map(Object.entries(stored));
    await expect(readChunkedSecureItem('k')).rejects.toThrow(error);
    expect(await storage.getItem('k')).toBeNull();
    expect(Object.fromEntries(device.secureStorage)).toEqual(stored);

    // With the pointer `abc`, the write deletes the value and starts at generation 1. With the
    // pointer `1`, it writes generation 2 and deletes 1. Either way, a pointer and one short value
    // remain.
    await storage.setItem('k', 'token');
    expect(await storage.getItem('k')).toBe('token');
    expect(storedKeys()).toHaveLength(2);

    otherTabs.mockReturnValue(false);
    device.secureStorage = new Map(Object.entries(stored));
    expect(await storage.getItem('k')).toBeNull();
    expect(storedKeys()).toEqual([]);
  },
);

test("a keychain that can't be read for a moment loses no data", async () => {
  await storage.setItem('k', 'token');
  // Fails only the next read, that of the pointer. The error isn't a `DamagedSecureItemError`, so
  // it is passed on and nothing is deleted.
  jest.spyOn(secureStorage, 'getItem').mockRejectedValueOnce(new Error('locked'));
  await expect(storage.getItem('k')).rejects.toThrow('locked');
  expect(await storage.getItem('k')).toBe('token');
});

test('a member who reinstalls the app starts signed out, even though the keychain still has the session', async () => {
  process.env.EXPO_PUBLIC_SUPABASE_URL = 'https://project.supabase.co';
  const key = 'sb-project-auth-token';
  // The check for a reinstalled app runs once per load of the module, at its first operation, so
  // each simulated start must import it again.
  const readAtStart = async () => {
    device.restartApp();
    return (await import('./authStorage')).createSupabaseAuthStorage().getItem(key);
  };
  await storage.setItem(key, 'token');
  device.storage.set('app-lock', 'true');
  expect(await readAtStart()).toBe('token');

  device.storage.clear();
  expect(await readAtStart()).toBeNull();
});
