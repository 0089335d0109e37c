/**
 * Lower case, with one space for each run of characters other than a–z and 0–9. So punctuation at the end becomes a
 * trailing space.
 */
export function toMatchingForm(text: string): string {
  return text
    .trim()
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, ' ');
}

export function normalizeWorldCupText(text: string): string {
  return toMatchingForm(text).trim();
}
