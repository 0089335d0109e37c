import { i18n } from './i18n';

/**
 * A read-only view of English defaults whose texts are looked up under `prefix` each time they are read, so a group
 * built once follows the language. Nested records become groups of their own; functions and other values pass through.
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
