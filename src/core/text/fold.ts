const COMBINING_MARKS = /[\u0300-\u036f]/g;
const NOT_ASCII = /[^\p{ASCII}]/u;

function stripAccents(text: string): string {
  // Normalising is slow, and most texts have no accents.
  return NOT_ASCII.test(text) ? text.normalize('NFD').replace(COMBINING_MARKS, '') : text;
}

/** " São Paulo" becomes "sao paulo". */
export function foldText(text: string | null | undefined): string {
  return text ? stripAccents(text).toLowerCase().trim() : '';
}

/** "St. John's" becomes "st john s". */
export function foldWords(text: string | null | undefined, separator = ' '): string {
  return splitFoldedWords(text).join(separator);
}

export function splitFoldedWords(text: string | null | undefined): string[] {
  return foldText(text).match(/[a-z0-9]+/g) ?? [];
}
