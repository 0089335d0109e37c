import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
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

import { searchDiscoverableProfiles } from '../peopleSearch';

const SUGGESTED_MARKET_SEARCH_CONCURRENCY = 2;
const NEIGHBOUR = { reason: SUGGESTION_REASONS.nearYou, score: 50, isFollowing: false };

async function searchSuggestedUserMarkets(terms: readonly string[], limit: number) {
  const results: BackendResult<DiscoverableProfile[]>[] = [];
  for (const batch of chunk(terms, SUGGESTED_MARKET_SEARCH_CONCURRENCY)) {
    results.push(
      ...(await Promise.all(batch.map((term) => searchDiscoverableProfiles(term, clamp(limit, 20, 50))))),
    );
  }
  return results.filter((result) => result.ok);
}

/** The backend's suggestions, widened with the members of the city that the viewer is looking at. */
export const getSuggestedUsersForMe = neverThrowing(
  { feature: 'suggestions', message: 'suggest_profiles_for_user_failed', code: 'NETWORK_ERROR' },
  async (limit: number, viewer?: SuggestedUserViewerContext): Promise<BackendResult<SuggestedUser[]>> => {
    const read = await beginMemberRead({ feature: 'suggestions', action: 'suggestUsers' });
    if (!read.ok) return read;

    const { client, fail } = read.data;
    const [{ data, error }, searches] = await Promise.all([
      client.rpc('suggest_profiles_for_user', { p_limit: limit }),
      searchSuggestedUserMarkets(viewer ? buildSuggestedUserMarketSearchTerms(viewer) : [], limit),
    ]);
    if (error && searches.length === 0) return fail.fromDatabase(error, { sourceStatus: 'fallback' });

    const suggested = (data ?? []).map((row) => ({
      ...mapDiscoverableProfileRow(row),
      reason: row.reason || SUGGESTION_REASONS.mayKnow,
      score: row.score,
      isFollowing: row.is_following,
    }));
    // The rules drop those who were found by a name like the city's and live elsewhere.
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
