import { slugify } from '@/core/text/slug';

/** The id of the interest and of the vibe that members word themselves. */
export const OTHER_ENTRY_ID = 'other';
export const OTHER_ENTRY_LABEL = 'Other';
export const DEFAULT_CATALOG_ICON = '✨';

const MAX_SLUG_LENGTH = 40;

/** True until the member has typed words of their own. */
export function isOtherLabelPending(label: string | null | undefined): boolean {
  const text = label?.trim().toLowerCase();
  return !text || text === OTHER_ENTRY_ID;
}

/** Accented letters split a word rather than being folded, because stored ids were built that way. */
export function buildOtherEntry(idPrefix: string, text: string): { id: string; label: string } | null {
  if (isOtherLabelPending(text)) return null;

  const slug = slugify(text).slice(0, MAX_SLUG_LENGTH);
  return { id: idPrefix + (slug || 'custom'), label: text.trim() };
}
