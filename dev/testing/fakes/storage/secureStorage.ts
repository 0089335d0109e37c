import type { SecureStorage } from '@/platform/storage/secureStorage';

import { device } from '../../device';

const MAX_VALUE_LENGTH = 2048;

export const secureStorage: SecureStorage = {
  getItem: async (key) => device.secureStorage.get(key) ?? null,
  async setItem(key, value) {
    if (!/^[\w.-]+$/.test(key)) throw new Error(`A keychain refuses the key "${key}"`);
    if (value.length > MAX_VALUE_LENGTH) throw new Error('The value is too long for a keychain');
    device.secureStorage.set(key, value);
  },
  removeItem: async (key) => void device.secureStorage.delete(key),
};
