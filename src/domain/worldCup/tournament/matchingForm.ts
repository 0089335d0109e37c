/** Punctuation at the end becomes a trailing space. */
export function toMatchingForm(text: string): string {
  return text
    .trim()
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, ' ');
}

export function normalizeWorldCupText(text: string): string {
  return toMatchingForm(text).trim();
}
