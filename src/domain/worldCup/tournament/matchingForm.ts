/** Lower case with every run of other characters as one space. Closing punctuation leaves a space behind. */
export function toMatchingForm(text: string): string {
  return text
    .trim()
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, ' ');
}

export function normalizeWorldCupText(text: string): string {
  return toMatchingForm(text).trim();
}
