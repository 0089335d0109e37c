import AsyncStorage from '@react-native-async-storage/async-storage';

import { updateFilePaths } from './localFiles';

export type KeyValueStorage = {
  getItem: (key: string) => Promise<string | null>;
  setItem: (key: string, value: string) => Promise<void>;
  removeItem: (key: string) => Promise<void>;
  getAllKeys: () => Promise<readonly string[]>;
  multiRemove: (keys: readonly string[]) => Promise<void>;
};

/**
 * In a browser this is `localStorage`. Writes fail when the storage is full: at 6 MB on Android, and at a similar size
 * in a browser.
 */
export const deviceStorage: KeyValueStorage = {
  ...AsyncStorage,
  async getItem(key) {
    const text = await AsyncStorage.getItem(key);
    return text && updateFilePaths(text);
  },
};
