import { keyValueStorage } from '@/platform/storage/keyValueStorage';

type Codec<T> = { parse: (text: string) => T | null; serialize: (value: T) => string };

/**
 * A value in memory with a copy on the device, so that it survives if the app closes while the member reads an
 * e-mail.
 */
export function createRememberedValue<T>(key: string, { parse, serialize }: Codec<T>) {
  let value: T | null = null;
  let changes = 0;
  let load: Promise<void> | undefined;

  function set(next: T | null): Promise<void> {
    value = next;
    changes += 1;
    const write =
      next === null ? keyValueStorage.removeItem(key) : keyValueStorage.setItem(key, serialize(next));
    return write.catch(() => undefined);
  }

  async function readCopy(): Promise<void> {
    const changesBeforeRead = changes;
    const text = await keyValueStorage.getItem(key).catch(() => null);
    // If the value changed during the read, the change is newer than the copy.
    if (text && changes === changesBeforeRead) value = parse(text) ?? value;
  }

  return {
    get: () => value,
    set: (next: T | null) => void set(next),
    hydrate: () => (load ??= readCopy()),
    clear(): Promise<void> {
      load = undefined;
      return set(null);
    },
  };
}
