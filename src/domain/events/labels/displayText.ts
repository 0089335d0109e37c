import { collapseWhitespace } from '@/core/text/trim';

const HTML_ENTITY_TEXTS = new Map(
  Object.entries({
    amp: '&',
    quot: '"',
    apos: "'",
    nbsp: ' ',
    ndash: '–',
    mdash: '—',
    hellip: '…',
    lsquo: '‘',
    rsquo: '’',
    ldquo: '“',
    rdquo: '”',
  }),
);
const NAMED_REFERENCE = /&([a-z]+);/gi;
const NUMERIC_REFERENCE = /&#(\d{1,7}|x[\da-f]{1,6});/gi;

const LINE_SEPARATOR = ' · ';

export function joinLine(...pieces: (string | false | null | undefined)[]): string {
  return pieces.filter(Boolean).join(LINE_SEPARATOR);
}

/** Scraped text contains HTML entities. */
export function normalizeWhitespace(text: string | null | undefined): string {
  return text ? collapseWhitespace(decodeCharacterReferences(text)) : '';
}

export function decodeCharacterReferences(text: string): string {
  if (!text.includes('&')) return text;
  return text
    .replace(
      NAMED_REFERENCE,
      (reference, name: string) => HTML_ENTITY_TEXTS.get(name.toLowerCase()) ?? reference,
    )
    .replace(NUMERIC_REFERENCE, (reference, digits: string) => {
      // With a leading zero, "x1F600" becomes a hexadecimal number. Decimal numbers don't change.
      const codePoint = Number(`0${digits}`);
      const isSurrogate = codePoint >= 0xd800 && codePoint <= 0xdfff;
      return codePoint >= 32 && codePoint <= 0x10ffff && !isSurrogate
        ? String.fromCodePoint(codePoint)
        : reference;
    });
}
