/*
 * Turns the loosely typed columns of backend rows into typed values. The parsers accept unknown
 * input and answer what they can't read with undefined or an empty list, so a bad column doesn't
 * stop a row from being mapped. Text that may hold JSON is decoded first, and then passes the same
 * check as a value that arrived decoded.
 */
import { firstNonBlank, trimToLowerCase, trimToUndefined } from '@/core/text/trim';
import { isRecord, parseJson, readArray, readNumeric, readStringList } from '@/core/values/read';

// Parsers for the columns of event rows. They never return null, so that optional fields can be set directly.

export type JsonObject = Readonly<Record<string, unknown>>;

const LIST_SEPARATOR = /[;,]/;
const BOOLEAN_WORDS = new Map([
  ['true', true],
  ['yes', true],
  ['1', true],
  ['false', false],
  ['no', false],
  ['0', false],
]);

export function asJsonObject(value: unknown): JsonObject | undefined {
  return isRecord(value) ? value : undefined;
}

/** The backend sends a related row as an object or as a list. */
export function firstEmbeddedRecord(value: unknown): JsonObject | undefined {
  return asJsonObject(Array.isArray(value) ? value[0] : value);
}

/**
 * Entries that aren't records are dropped, so the result can be shorter than the list.
 */
export function embeddedRecords(value: unknown): JsonObject[] {
  return isRecord(value) ? [value] : readArray(value).filter(isRecord);
}

export const parseOptionalString = trimToUndefined;

export function pickString(...values: unknown[]): string | undefined {
  return firstNonBlank(...values) ?? undefined;
}

export function parseOptionalNumber(value: unknown): number | undefined {
  return readNumeric(value) ?? undefined;
}

/**
 * Numbers are looked up by their text, so 1 is true, 0 is false and 2 is undefined.
 */
export function parseOptionalBoolean(value: unknown): boolean | undefined {
  if (typeof value === 'boolean') return value;
  return BOOLEAN_WORDS.get(typeof value === 'number' ? String(value) : trimToLowerCase(value));
}

/**
 * Text that isn't a JSON list is split instead: 'a; b,' gives 'a', ' b' and '', of which 'a' and
 * 'b' remain.
 */
export function parseStringArray(value: unknown): string[] {
  if (typeof value !== 'string') return readStringList(value);
  const parsed = parseJson(value);
  return readStringList(Array.isArray(parsed) ? parsed : value.split(LIST_SEPARATOR));
}

export function parseJsonObject(value: unknown): JsonObject | undefined {
  return asJsonObject(typeof value === 'string' ? parseJson(value) : value);
}
