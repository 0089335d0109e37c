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

export function isJsonObject(value: unknown): value is JsonObject {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

export function asJsonObject(value: unknown): JsonObject | undefined {
  return isJsonObject(value) ? value : undefined;
}

/** The items of a list; nothing for any other value. */
export function asList(value: unknown): readonly unknown[] {
  return Array.isArray(value) ? value : [];
}

/** A related row arrives as one object or as a list, whose first element counts. */
export function firstEmbeddedRecord(value: unknown): JsonObject | undefined {
  return asJsonObject(Array.isArray(value) ? value[0] : value);
}

/** Every related row, whether one object or a list arrived. */
export function embeddedRecords(value: unknown): JsonObject[] {
  return isJsonObject(value) ? [value] : asList(value).filter(isJsonObject);
}

export function parseOptionalString(value: unknown): string | undefined {
  return typeof value === 'string' ? value.trim() || undefined : undefined;
}

/** The first value that is non-blank text, trimmed. */
export function pickString(...values: unknown[]): string | undefined {
  for (const value of values) {
    const text = parseOptionalString(value);
    if (text) return text;
  }
  return undefined;
}

/** A status or category word, trimmed and lower-cased; empty for anything but text. */
export function parseWord(value: unknown): string {
  return typeof value === 'string' ? value.trim().toLowerCase() : '';
}

/** Unlike `parseOptionalNumber`, numeric text does not count. */
export function asFiniteNumber(value: unknown): number | undefined {
  return typeof value === 'number' && Number.isFinite(value) ? value : undefined;
}

export function parseOptionalNumber(value: unknown): number | undefined {
  const text = parseOptionalString(value);
  return asFiniteNumber(text ? Number(text) : value);
}

export function parseOptionalBoolean(value: unknown): boolean | undefined {
  if (typeof value === 'boolean') return value;
  return BOOLEAN_WORDS.get(typeof value === 'number' ? String(value) : parseWord(value));
}

/** Milliseconds since the epoch, when the value is text that reads as an instant. */
export function parseInstantMs(value: unknown): number | undefined {
  const text = parseOptionalString(value);
  return text ? asFiniteNumber(Date.parse(text)) : undefined;
}

/** The non-blank text items of a list, trimmed. Unlike `parseStringArray`, text is not split. */
export function textItems(value: unknown): string[] {
  return asList(value)
    .map(parseOptionalString)
    .filter((item) => item !== undefined);
}

export function parseStringArray(value: unknown): string[] {
  if (typeof value !== 'string') return textItems(value);
  const parsed = parseJsonText(value);
  return textItems(Array.isArray(parsed) ? parsed : value.split(LIST_SEPARATOR));
}

export function parseJsonObject(value: unknown): JsonObject | undefined {
  return asJsonObject(typeof value === 'string' ? parseJsonText(value) : value);
}

function parseJsonText(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
