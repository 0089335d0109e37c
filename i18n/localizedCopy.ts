import { i18n } from './i18n';

/**
 * A read-only view of English default texts. Each text is looked up under `prefix` whenever it is read, so a group
 * always uses the current language. Nested objects become groups too. Functions and other values are returned
 * unchanged.
 */
export function localizedCopy<Defaults extends object>(
  prefix: string,
  defaults: Defaults,
): Readonly<Defaults>;
export function localizedCopy(prefix: string, defaults: object): object {
  const group = Array.isArray(defaults) ? [] : {};

  for (const name of Reflect.ownKeys(defaults)) {
    const stored = Object.getOwnPropertyDescriptor(defaults, name);
    if (!stored?.enumerable) continue;
    Object.defineProperty(
      group,
      name,
      typeof name === 'symbol' ? stored : localizeMember(`${prefix}.${name}`, stored),
    );
  }
  return group;
}

function localizeMember(key: string, stored: PropertyDescriptor): PropertyDescriptor {
  const value: unknown = stored.value;
  if (!value) return stored;
  if (typeof value === 'string') return { enumerable: true, get: () => i18n.t(key, { defaultValue: value }) };
  if (typeof value === 'object') return { enumerable: true, value: localizedCopy(key, value) };
  return stored;
}
