export function trimToNull(value: unknown): string | null {
  return trimToEmpty(value) || null;
}

export function trimToUndefined(value: unknown): string | undefined {
  return trimToEmpty(value) || undefined;
}

export function trimToEmpty(value: unknown): string {
  return typeof value === 'string' ? value.trim() : '';
}

/** For comparing codes and addresses. For words that people type, use `foldText`. */
export function trimToLowerCase(value: unknown): string {
  return trimToEmpty(value).toLowerCase();
}

export function firstNonBlank(...values: unknown[]): string | null {
  for (const value of values) {
    const text = trimToNull(value);
    if (text) return text;
  }
  return null;
}

export function collapseWhitespace(text: string): string {
  return text.trim().replace(/\s+/g, ' ');
}

/** Cuts the text to a length without splitting a surrogate pair, because the database refuses half a pair. */
export function clipText(text: string, maxLength: number): string {
  if (text.length <= maxLength) return text;
  return text.slice(0, maxLength).replace(/[\ud800-\udbff]$/, '');
}
