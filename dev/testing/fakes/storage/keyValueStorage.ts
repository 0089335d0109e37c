import type { KeyValueStorage } from '@/platform/storage/keyValueStorage';

import { device } from '../../device';

export const keyValueStorage: KeyValueStorage = {
  getItem: async (key) => device.storage.get(key) ?? null,
  setItem: async (key, value) => void device.storage.set(key, value),
  removeItem: async (key) => void device.storage.delete(key),
  getAllKeys: async () => [...device.storage.keys()],
  multiRemove: async (keys) => keys.forEach((key) => device.storage.delete(key)),
};
