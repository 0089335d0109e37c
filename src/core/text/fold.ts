const COMBINING_MARKS = /[\u0300-\u036f]/g;
const NOT_ASCII = /[^\p{ASCII}]/u;

function toPlainLetters(text: string): string {
  // Normalising is slow, and most texts need none of this.
  if (!NOT_ASCII.test(text)) return text;
  return text
    .normalize('NFD')
    .replace(COMBINING_MARKS, '')
    .replace(/[‘’]/g, "'")
    .replace(/[“”]/g, '"')
    .replace(/[–—]/g, '-');
}

/** " São Paulo" becomes "sao paulo", and "Joe’s", as an iPhone types it, becomes "joe's". */
export function foldText(text: string | null | undefined): string {
  return text ? toPlainLetters(text).toLowerCase().trim() : '';
}

/** "St. John's" becomes "st john s". */
export function foldWords(text: string | null | undefined, separator = ' '): string {
  return splitFoldedWords(text).join(separator);
}

export function splitFoldedWords(text: string | null | undefined): string[] {
  return foldText(text).match(/[a-z0-9]+/g) ?? [];
}
