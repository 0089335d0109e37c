import { unique, uniqueBy } from '@/core/values/lists';
import {
  formatTaxonomyKeyLabel,
  sortEntityCategoryClaims,
  type EntityCategoryLabel,
} from '@/domain/entities/entityCategories';

import { readOrEmpty } from './readOrEmpty';

const taxonomyKey = (row: { category_group: string; category_key: string }) =>
  `${row.category_group}::${row.category_key}`;

export function fetchApprovedEntityCategoryLabels(entityId: string): Promise<EntityCategoryLabel[]> {
  return readOrEmpty([], async (client) => {
    const id = entityId.trim();
    if (!id) return [];

    const { data } = await client
      .from('entity_categories')
      .select('category_group, category_key, source')
      .match({ entity_id: id, review_status: 'approved' });
    const claims = data?.filter((claim) => claim.category_group && claim.category_key) ?? [];
    if (claims.length === 0) return [];

    const registry = await client
      .from('taxonomy_registry')
      .select('category_group, category_key, display_label')
      .in('category_group', unique(claims.map((claim) => claim.category_group)))
      .eq('status', 'active');
    const labels = new Map(registry.data?.map((entry) => [taxonomyKey(entry), entry.display_label]));

    return sortEntityCategoryClaims(
      claims.map((claim) => ({
        categoryGroup: claim.category_group,
        categoryKey: claim.category_key,
        source: claim.source ?? '',
        label:
          labels.get(taxonomyKey(claim)) || formatTaxonomyKeyLabel(claim.category_key) || claim.category_key,
      })),
    );
  });
}

export async function fetchEntityCategoryChipLabels(entityId: string): Promise<string[]> {
  const labels = (await fetchApprovedEntityCategoryLabels(entityId)).map(({ label }) => label);
  return uniqueBy(labels, (label) => label.toLowerCase());
}
