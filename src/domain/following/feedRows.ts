/*
 * Flattens the Following tab into one list of keyed rows: followed events first, then the
 * suggestion, then the fallback events. The layout flags and the counts decide which sections
 * appear, and the shown limits decide how many cards each one gets. The rows carry no texts, only
 * kinds and items.
 */
import type { FollowingItem } from './followingItem';
import type { FollowingTabLayout } from './tabLayout';

export type FeedSection = 'followed' | 'fallback';

export type FollowingRow = { key: string } & (
  | { kind: 'card'; item: FollowingItem }
  | { kind: 'more'; section: FeedSection }
  | { kind: 'followed_header' | 'followed_empty' | 'suggested' | 'fallback_header' | 'fallback_hint' }
);

export const CARDS_PER_PAGE = 6;

interface FeedContent {
  sections: Pick<FollowingTabLayout['sections'], 'showSuggested' | 'showScenesNearYou'>;
  followed: readonly FollowingItem[];
  fallback: readonly FollowingItem[];
  /** The number of followed events before the tab and its filters are applied. */
  followedTotal: number;
  /** True while a search or a time filter is active. */
  isNarrowed: boolean;
  shown: Record<FeedSection, number>;
}

export function buildFollowingRows({
  sections,
  followed,
  fallback,
  followedTotal,
  isNarrowed,
  shown,
}: FeedContent) {
  const rows: FollowingRow[] = [];
  // The kind can serve as the key because each plain kind is added at most once per list.
  const addPlain = (kind: Exclude<FollowingRow['kind'], 'card' | 'more'>) => rows.push({ key: kind, kind });

  function addCards(section: FeedSection, items: readonly FollowingItem[]) {
    // With 8 items and a limit of 6, this adds 6 cards and a "more" row. With exactly 6 items
    // there is no "more" row.
    for (const item of items.slice(0, shown[section])) rows.push({ key: item.id, kind: 'card', item });
    if (items.length > shown[section]) rows.push({ key: `${section}_more`, kind: 'more', section });
  }

  if (followedTotal > 0) {
    addPlain('followed_header');
    // The member has followed events, but the tab or its filters hide them all, so the header
    // stays and a note takes the place of the cards.
    if (followed.length === 0) addPlain('followed_empty');
    addCards('followed', followed);
  }
  if (sections.showSuggested && !isNarrowed) addPlain('suggested');
  if (sections.showScenesNearYou && fallback.length > 0) {
    addPlain('fallback_header');
    if (isNarrowed) addPlain('fallback_hint');
    addCards('fallback', fallback);
  }
  return rows;
}
