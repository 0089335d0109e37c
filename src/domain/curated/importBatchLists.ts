/*
 * Recognises lists that come from one bulk import by their curator or title, and hides them where
 * other lists exist.
 */
import { normalizeSearchText } from '@/domain/search/searchText';

type NamedList = { title: string; curatorName?: string | null };

const IMPORT_BATCH_CURATOR_NAME = 'nj nyc weekly roundup';

export function isImportBatchCuratorList({ title, curatorName }: NamedList): boolean {
  // The title is checked without a final "Picks", so a list with no curator name is still
  // recognised.
  return [curatorName, title.replace(/\s+picks$/i, '')].some(
    (name) => normalizeSearchText(name) === IMPORT_BATCH_CURATOR_NAME,
  );
}

/** Leaves out imported roundups, unless there are no other lists. */
export function dedupeCuratedListsForDiscovery<List extends NamedList>(lists: List[]): List[] {
  const curated = lists.filter((list) => !isImportBatchCuratorList(list));
  return curated.length > 0 ? curated : lists;
}
