import type { SecureStorage } from './secureStorage';

// `keyValueStorage` also uses `localStorage`, and may use the same key for something else.
const PREFIX = 'secure:';

/** Browsers have no keychain, so these values are protected only by the page's origin. */
export const secureStorage: SecureStorage = {
  getItem: async (key) => localStorage.getItem(PREFIX + key),
  setItem: async (key, value) => localStorage.setItem(PREFIX + key, value),
  removeItem: async (key) => localStorage.removeItem(PREFIX + key),
};
