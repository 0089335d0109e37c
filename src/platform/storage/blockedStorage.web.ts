import type * as Adapter from './blockedStorage';

function isBlocked(): boolean {
  try {
    return !window.localStorage;
  } catch {
    return true;
  }
}

function createMemoryStorage(): Storage {
  const items = new Map<string, string>();
  return {
    get length() {
      return items.size;
    },
    key: (index) => [...items.keys()][index] ?? null,
    getItem: (key) => items.get(key) ?? null,
    setItem: (key, value) => void items.set(key, value),
    removeItem: (key) => void items.delete(key),
    clear: () => items.clear(),
  };
}

export const replaceBlockedStorage: typeof Adapter.replaceBlockedStorage = () => {
  if (isBlocked()) Object.defineProperty(window, 'localStorage', { value: createMemoryStorage() });
};
