import * as SecureStore from 'expo-secure-store';

export type SecureStorage = {
  getItem: (key: string) => Promise<string | null>;
  setItem: (key: string, value: string) => Promise<void>;
  removeItem: (key: string) => Promise<void>;
};

// Readable while the phone is locked. Otherwise, a token refresh in the background would look like a sign-out.
const OPTIONS = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };

/**
 * A cache of the values that were read. Every request to the backend reads the session, and the keystore would decrypt
 * it each time.
 */
const cache = new Map<string, Promise<string | null>>();

/** Keys may contain only letters, digits, ".", "-" and "_". */
export const secureStorage: SecureStorage = {
  getItem(key) {
    const item = cache.get(key) ?? SecureStore.getItemAsync(key, OPTIONS);
    cache.set(key, item);
    item.catch(() => cache.delete(key));
    return item;
  },
  setItem: (key, value) => SecureStore.setItemAsync(key, value, OPTIONS).finally(() => cache.delete(key)),
  removeItem: (key) => SecureStore.deleteItemAsync(key, OPTIONS).finally(() => cache.delete(key)),
};
