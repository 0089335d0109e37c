import { capitalizeWords } from '@/core/text/words';

export type EntityCategoryLabel = {
  categoryGroup: string;
  categoryKey: string;
  source: string;
  label: string;
};

const LEADING_GROUPS = ['music_genre', 'venue_type', 'event_category'];

function groupRank(categoryGroup: string): number {
  const rank = LEADING_GROUPS.indexOf(categoryGroup);
  return rank === -1 ? LEADING_GROUPS.length : rank;
}

export function sortEntityCategoryClaims<T extends { categoryGroup: string }>(claims: readonly T[]): T[] {
  return [...claims].sort((a, b) => groupRank(a.categoryGroup) - groupRank(b.categoryGroup));
}

export function formatTaxonomyKeyLabel(key: string | null | undefined): string | null {
  const trimmed = key?.trim();
  return trimmed ? capitalizeWords(trimmed, '_') : null;
}
