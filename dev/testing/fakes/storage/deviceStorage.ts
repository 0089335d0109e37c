import type { KeyValueStorage } from '@/platform/storage/deviceStorage';

import { device } from '../../device';
import { tab } from '../app/otherTabs';

function remove(keys: readonly string[]): void {
  if (keys.length > 0 && device.storageLimit === 0)
    throw new Error('attempt to write a readonly database (code 8)');
  keys.forEach((key) => device.storage.delete(key));
}

export const deviceStorage: KeyValueStorage = {
  getItem: async (key) => device.storage.get(key) ?? null,
  async setItem(key, value) {
    if (tab.isClosed) return;
    const others = [...device.storage].filter(([stored]) => stored !== key);
    if (others.concat([[key, value]]).join('').length > device.storageLimit)
      throw new Error('database or disk is full (code 13 SQLITE_FULL)');
    device.storage.set(key, value);
  },
  removeItem: async (key) => remove([key]),
  getAllKeys: async () => [...device.storage.keys()],
  async multiRemove(keys) {
    try {
      remove(keys);
    } catch (error) {
      // As on phones, a failed batch is rejected with a list of errors.
      throw [error];
    }
  },
};
