import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { getCached, setCached } from '@/core/cache/appDataCache';
import { CACHE_TTL } from '@/core/cache/cacheKeys';
import { chunk, uniqueBy } from '@/core/values/lists';
import { clamp } from '@/core/values/numbers';
import { type DiscoverableProfile, mapDiscoverableProfileRow } from '@/domain/social/people';
import {
  applySuggestedUserEligibility,
  filterSuggestedUsersByMarketRelevance,
} from '@/domain/social/suggestions/eligibility';
import { SUGGESTION_REASONS } from '@/domain/social/suggestions/reasonText';
import type { SuggestedUser, SuggestedUserViewerContext } from '@/domain/social/suggestions/suggestion';
import { buildSuggestedUserMarketSearchTerms } from '@/domain/social/suggestions/viewerContext';
import { searchDiscoverableProfiles } from '@/services/search/peopleSearch';

const SUGGESTED_MARKET_SEARCH_CONCURRENCY = 2;
const NEIGHBOUR = { reason: SUGGESTION_REASONS.nearYou, score: 50, isFollowing: false };

type MarketSearch = { userId: string; limit: number; forceRefresh: boolean };

async function searchMarket(term: string, { userId, limit, forceRefresh }: MarketSearch) {
  const key = `user:${userId}:marketMembers:${term}`;
  const held = forceRefresh ? undefined : getCached<{ limit: number; profiles: DiscoverableProfile[] }>(key);
  // If a search found fewer members than it asked for, it found all of them.
  if (held && (held.limit >= limit || held.profiles.length < held.limit))
    return createBackendSuccess(held.profiles.slice(0, limit));

  const result = await searchDiscoverableProfiles(term, limit);
  if (result.ok) setCached(key, { limit, profiles: result.data }, CACHE_TTL.followingSuggestions);
  return result;
}

async function searchSuggestedUserMarkets(terms: readonly string[], search: MarketSearch) {
  const results: BackendResult<DiscoverableProfile[]>[] = [];
  for (const batch of chunk(terms, SUGGESTED_MARKET_SEARCH_CONCURRENCY)) {
    results.push(...(await Promise.all(batch.map((term) => searchMarket(term, search)))));
  }
  return results.filter((result) => result.ok);
}

export const getSuggestedUsersForMe = neverThrowing(
  { feature: 'suggestions', message: 'suggest_profiles_for_user_failed', code: 'NETWORK_ERROR' },
  async (
    limit: number,
    viewer?: SuggestedUserViewerContext,
    forceRefresh: boolean = false,
  ): Promise<BackendResult<SuggestedUser[]>> => {
    const read = await beginMemberRead({ feature: 'suggestions', action: 'suggestUsers' });
    if (!read.ok) return read;

    const { client, userId, fail } = read.data;
    const [{ data, error }, searches] = await Promise.all([
      client.rpc('suggest_profiles_for_user', { p_limit: limit }),
      searchSuggestedUserMarkets(viewer ? buildSuggestedUserMarketSearchTerms(viewer) : [], {
        userId,
        limit: clamp(limit, 20, 50),
        forceRefresh,
      }),
    ]);
    if (error && searches.length === 0) return fail.fromDatabase(error, { sourceStatus: 'fallback' });

    const suggested = (data ?? []).map((row) => ({
      ...mapDiscoverableProfileRow(row),
      reason: row.reason || SUGGESTION_REASONS.mayKnow,
      score: row.score,
      isFollowing: row.is_following,
    }));
    // The eligibility rules remove members who live elsewhere and were found only because their name is like the
    // city's.
    const neighbours = searches
      .flatMap((search) => search.data)
      .map((profile) => ({ ...profile, ...NEIGHBOUR }));
    const candidates = uniqueBy([...suggested, ...neighbours], ({ userId }) => userId);
    const offered = viewer
      ? applySuggestedUserEligibility(candidates, viewer)
      : filterSuggestedUsersByMarketRelevance(candidates);
    return createBackendSuccess(offered.slice(0, limit));
  },
);
