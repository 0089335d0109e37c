import { trimToNull } from '../text/trim';

// Readers for input of unknown shape: JSON columns, stored text, route parameters, page messages.

export type UnknownRecord = Record<string, unknown>;

export function isRecord(value: unknown): value is UnknownRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

export function readRecord(value: unknown): UnknownRecord {
  return isRecord(value) ? value : {};
}

export function readArray(value: unknown): unknown[] {
  return Array.isArray(value) ? value : [];
}

/** To trim the text, use `trimToNull`. */
export function readString(value: unknown): string | null {
  return typeof value === 'string' ? value : null;
}

export function readStringList(value: unknown): string[] {
  return readArray(value).flatMap((item) => trimToNull(item) ?? []);
}

export function isStringList(value: unknown): value is string[] {
  return Array.isArray(value) && value.every((item) => typeof item === 'string');
}

export function isTextRecord(value: unknown): value is Record<string, string> {
  return isRecord(value) && Object.values(value).every((text) => typeof text === 'string');
}

export function isFiniteNumber(value: unknown): value is number {
  return typeof value === 'number' && Number.isFinite(value);
}

export function isCount(value: unknown): value is number {
  return typeof value === 'number' && Number.isSafeInteger(value) && value >= 0;
}

export function readNumber(value: unknown): number | null {
  return isFiniteNumber(value) ? value : null;
}

export function readNumeric(value: unknown): number | null {
  const text = trimToNull(value);
  return readNumber(text === null ? value : Number(text));
}

export function readBoolean(value: unknown): boolean | null {
  return typeof value === 'boolean' ? value : null;
}

export function isOneOf<const T>(value: unknown, allowed: readonly T[]): value is T {
  return allowed.some((option) => option === value);
}

export function readOneOf<const T>(value: unknown, allowed: readonly T[]): T | null {
  return isOneOf(value, allowed) ? value : null;
}

/** Unlike `in`, this rejects "constructor". */
export function isKeyOf<T extends object>(table: T, key: unknown): key is keyof T {
  return typeof key === 'string' && Object.hasOwn(table, key);
}

export function parseJson(text: string | null | undefined): unknown {
  if (!text) return undefined;
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
