/** The trimmed text, or null when it is blank or not text at all. */
export function trimToNull(value: unknown): string | null {
  return trimToEmpty(value) || null;
}

export function trimToUndefined(value: unknown): string | undefined {
  return trimToEmpty(value) || undefined;
}

export function trimToEmpty(value: unknown): string {
  return typeof value === 'string' ? value.trim() : '';
}

/** For comparing codes and addresses. Words that people type go through `foldText`. */
export function trimToLowerCase(value: unknown): string {
  return trimToEmpty(value).toLowerCase();
}

/** The first of the values that is text and not blank, trimmed. */
export function firstNonBlank(...values: unknown[]): string | null {
  for (const value of values) {
    const text = trimToNull(value);
    if (text) return text;
  }
  return null;
}

/** Trims, and turns each run of white space into one space. */
export function collapseWhitespace(text: string): string {
  return text.trim().replace(/\s+/g, ' ');
}

/** Cuts to a length without leaving half an emoji, which the database would refuse. */
export function clipText(text: string, maxLength: number): string {
  if (text.length <= maxLength) return text;
  return text.slice(0, maxLength).replace(/[\ud800-\udbff]$/, '');
}
