/*
 * Chooses the few curated lists to show a reader. Each list gets four partial scores between 0 and
 * 1, for quality, locality, freshness and interest, which are added with fixed weights. Ranking
 * first drops empty, unpublished and unrelated lists, then sorts by locality before the total
 * score, so a strong list from a wider area can't overtake a local one.
 */
import { currentTime } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { uniqueBy } from '@/core/values/lists';
import { clamp } from '@/core/values/numbers';
import { resolveLocalArea } from '@/domain/geography/markets/localAreas';
import { normalizeSearchText } from '@/domain/search/searchText';

import { cityKeysForCuratedListDiscovery } from './curatedCityKeys';
import type { CuratedList } from './curatedList';
import { isImportBatchCuratorList } from './importBatchLists';
import { cityKeysForVerifiedCuratedDiscovery } from './neighborhoodEvidence';

/**
 * An upper bound as well as the default: callers can ask for fewer lists but not for more.
 */
export const CURATED_LIST_DISCOVERY_LIMIT = 5;

export type RankedList = Pick<
  CuratedList,
  'id' | 'title' | 'description' | 'cityKey' | 'coverImageUrl' | 'publishedAt' | 'curatorName' | 'itemCount'
>;
type RankingContext = { cityKey?: string | null; interestLabels?: readonly string[]; now?: number };

function scoreQuality(list: RankedList): number {
  const isImported = isImportBatchCuratorList(list);
  // A list with a cover (0.5), a named curator (0.2) and 10 items (0.25) reaches 0.95. An imported
  // one gets no curator bonus and loses 0.35, so with the same cover and size it ends at 0.4.
  let score = list.coverImageUrl?.trim() ? 0.5 : 0.3;
  if (list.curatorName?.trim() && !isImported) score += 0.2;
  if (list.itemCount >= 4 && list.itemCount <= 18) score += 0.25;
  else score += list.itemCount >= 2 ? 0.1 : -0.1;
  if (normalizeSearchText(list.title).includes('nj nyc')) score -= 0.15;
  return clamp(isImported ? score - 0.35 : score, 0, 1);
}

function scoreLocality(list: RankedList, cityKey: string | null | undefined): number {
  const city = cityKey?.trim().toLowerCase();
  const listCity = list.cityKey?.trim().toLowerCase();
  // Without a city the score is small but above zero, because ranking removes lists that score 0
  // here.
  if (!city) return 0.25;
  if (!listCity) return 0;
  if (listCity === city) return 1;

  const area = resolveLocalArea({ cityKey: city }).localAreaKey;
  // Two places that both resolve to "unknown" must not count as the same area.
  const isSameArea = area !== 'unknown' && area === resolveLocalArea({ cityKey: listCity }).localAreaKey;
  if (isSameArea && cityKeysForVerifiedCuratedDiscovery(city).includes(listCity)) return 1;
  return cityKeysForCuratedListDiscovery(city).includes(listCity) ? 0.55 : 0;
}

function scoreFreshness({ publishedAt }: RankedList, now: number): number {
  const published = parseInstant(publishedAt);
  if (published === null) return 0.15;
  const days = (now - published) / DAY_MS;
  // A publication date in the future scores lower than a missing or unreadable one, which gets
  // 0.15.
  if (days < 0) return 0;
  if (days <= 7) return 1;
  if (days <= 21) return 0.7;
  return days <= 45 ? 0.4 : 0.15;
}

function scoreInterest({ title, description }: RankedList, labels: readonly string[] = []): number {
  if (labels.length === 0) return 0.35;
  // The spaces around the text and the label make only whole words match: "art" is not found in
  // "party".
  const text = ` ${normalizeSearchText(`${title} ${description ?? ''}`)} `;
  const wanted = new Set(
    labels.map((label) => normalizeSearchText(label)).filter(({ length }) => length >= 3),
  );
  const matches = [...wanted].filter((label) => text.includes(` ${label} `)).length;
  // One match gives 0.4, and four or more give the full 1.
  return clamp(0.2 + 0.2 * matches, 0, 1);
}

export function scoreCuratedListForDiscovery(list: RankedList, context: RankingContext = {}): number {
  // The weights add up to 1, so the total also stays between 0 and 1.
  return (
    0.28 * scoreQuality(list) +
    0.3 * scoreLocality(list, context.cityKey) +
    0.22 * scoreFreshness(list, context.now ?? currentTime()) +
    0.2 * scoreInterest(list, context.interestLabels)
  );
}

export function rankCuratedListsForDiscovery<List extends RankedList>(
  lists: readonly List[],
  context: RankingContext = {},
  limit: number = CURATED_LIST_DISCOVERY_LIMIT,
): List[] {
  // The time is read once, so that the filter and all scores use the same moment.
  const now = context.now ?? currentTime();
  const ranked = lists
    .filter(({ itemCount, publishedAt }) => itemCount > 0 && (parseInstant(publishedAt) ?? Infinity) <= now)
    .map((list) => ({
      list,
      locality: scoreLocality(list, context.cityKey),
      score: scoreCuratedListForDiscovery(list, { ...context, now }),
    }))
    .filter(({ locality }) => locality > 0)
    .sort(
      (a, b) =>
        b.locality - a.locality ||
        b.score - a.score ||
        a.list.title.localeCompare(b.list.title) ||
        a.list.id.localeCompare(b.list.id),
    )
    .map(({ list }) => list);
  // Duplicates are removed after sorting, which keeps the best-ranked copy. A limit of 10 becomes
  // 5, and -1 becomes 0.
  return uniqueBy(ranked, ({ id }) => id).slice(0, clamp(Math.floor(limit), 0, CURATED_LIST_DISCOVERY_LIMIT));
}
