import { slugify } from '@/core/text/slug';

export const OTHER_ENTRY_ID = 'other';
export const OTHER_ENTRY_LABEL = 'Other';
export const DEFAULT_CATALOG_ICON = '✨';

const MAX_SLUG_LENGTH = 40;

export function isOtherLabelPending(label: string | null | undefined): boolean {
  const text = label?.trim().toLowerCase();
  return !text || text === OTHER_ENTRY_ID;
}

/** Accented letters become separators instead of plain letters, because stored ids were built like this. */
export function buildOtherEntry(idPrefix: string, text: string): { id: string; label: string } | null {
  if (isOtherLabelPending(text)) return null;

  const slug = slugify(text).slice(0, MAX_SLUG_LENGTH);
  return { id: idPrefix + (slug || 'custom'), label: text.trim() };
}
