/**
 * Converts text to lower case, and replaces everything except a-z and 0-9 by separators. An accented letter splits a
 * word: "São" becomes "s-o". Stored keys depend on this. To compare text that people type, use `foldWords`.
 */
export function slugify(text: string, separator = '-'): string {
  return (text.toLowerCase().match(/[a-z0-9]+/g) ?? []).join(separator);
}
