/**
 * Unlike the app's usual fold, this keeps every script: a search for "東京" must not become an empty query.
 * Accents are dropped from Latin letters only.
 */
export function normalizeSearchText(text: string | null | undefined): string {
  return (text ?? '')
    .toLowerCase()
    .normalize('NFD')
    .replace(/([a-z])[\u0300-\u036f]+/g, '$1')
    .normalize('NFC')
    .replace(/[^\p{L}\p{N}\p{M}]+/gu, ' ')
    .trim();
}
