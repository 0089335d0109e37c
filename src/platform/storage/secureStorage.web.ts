import type { SecureStorage } from './secureStorage';

// Key-value storage shares `localStorage`, and the same key means different things in the two.
const PREFIX = 'secure:';

/** A browser has no keychain: these values are protected only by the page's origin. */
export const secureStorage: SecureStorage = {
  getItem: async (key) => localStorage.getItem(PREFIX + key),
  setItem: async (key, value) => localStorage.setItem(PREFIX + key, value),
  removeItem: async (key) => localStorage.removeItem(PREFIX + key),
};
