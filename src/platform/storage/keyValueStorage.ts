import AsyncStorage from '@react-native-async-storage/async-storage';

export type KeyValueStorage = {
  getItem: (key: string) => Promise<string | null>;
  setItem: (key: string, value: string) => Promise<void>;
  removeItem: (key: string) => Promise<void>;
  getAllKeys: () => Promise<readonly string[]>;
  multiRemove: (keys: readonly string[]) => Promise<void>;
};

/** Unencrypted text on the device; `localStorage` in a browser. */
export const keyValueStorage: KeyValueStorage = AsyncStorage;
