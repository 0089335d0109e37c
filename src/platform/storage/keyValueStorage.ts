import { deviceStorage, type KeyValueStorage } from './deviceStorage';

/** Keys with these prefixes contain only cached copies of backend data. */
export const COPY_PREFIXES = { appData: 'app_data_cache:', feeds: 'feed_cache_events:' } as const;

const isCopy = (key: string) => Object.values(COPY_PREFIXES).some((prefix) => key.startsWith(prefix));

/** If a write fails, usually because the device is full, deletes all cached copies and tries again. */
export const keyValueStorage: KeyValueStorage = {
  getItem: (key) => deviceStorage.getItem(key),
  removeItem: (key) => deviceStorage.removeItem(key),
  getAllKeys: () => deviceStorage.getAllKeys(),
  multiRemove: (keys) => deviceStorage.multiRemove(keys),

  async setItem(key, value) {
    try {
      await deviceStorage.setItem(key, value);
    } catch (refusal) {
      const copies = (await deviceStorage.getAllKeys()).filter(isCopy);
      if (copies.length === 0) throw refusal;
      await deviceStorage.multiRemove(copies);
      await deviceStorage.setItem(key, value);
    }
  },
};
