const WORD_CHARACTER = /[\p{L}\p{N}]/u;

/**
 * Whether the text contains the phrase as whole words, so "art" isn't found in "party". The comparison is exact. To
 * ignore case and accents, fold both texts first.
 */
export function containsWholePhrase(text: string, phrase: string): boolean {
  if (!phrase) return false;
  for (let at = text.indexOf(phrase); at !== -1; at = text.indexOf(phrase, at + 1)) {
    const neighbours = text.charAt(at - 1) + text.charAt(at + phrase.length);
    if (!WORD_CHARACTER.test(neighbours)) return true;
  }
  return false;
}

export function containsAnyWholePhrase(text: string, phrases: readonly string[]): boolean {
  return phrases.some((phrase) => containsWholePhrase(text, phrase));
}

export function containsAny(text: string, fragments: readonly string[]): boolean {
  return fragments.some((fragment) => text.includes(fragment));
}

export function eitherContains(a: string, b: string): boolean {
  return a !== '' && b !== '' && (a.includes(b) || b.includes(a));
}

export function escapeRegExp(text: string): string {
  return text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
}

export function capitalize(text: string): string {
  return text.charAt(0).toUpperCase() + text.slice(1);
}

export function capitalizeWords(text: string, separator: string | RegExp): string {
  return text.split(separator).filter(Boolean).map(capitalize).join(' ');
}
