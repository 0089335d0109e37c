import { useMemo } from 'react';

import { resolveAsyncListPhase } from '@/core/async/listPhase';
import { usePersonalizedDiscoveryWeights } from '@/hooks/ranking/usePersonalizedDiscoveryWeights';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { loadWithinBudget } from '@/services/social/suggestions/loadBudget';
import {
  describeSuggestionScope,
  fetchCachedSuggestedFollows,
} from '@/services/social/suggestions/suggestedFollows';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { useSuggestionDismissals } from '../useSuggestionDismissals';
import { useSuggestionViewer } from './useSuggestionViewer';

/**
 * After the member follows a suggestion, it stays in the list until the next load, so that the member can undo the
 * follow.
 */
export function useSuggestedFollows(limit: number) {
  const { anchor, teams, viewer, isReady } = useSuggestionViewer();
  const discoveryWeights = usePersonalizedDiscoveryWeights(anchor);
  const { dismissedKeys, dismiss } = useSuggestionDismissals();
  const nflFavorites = useProfileStore(
    ({ profile }) => profile?.worldCupTeams?.sportPreferences?.american_football?.favoriteIds,
  );

  const preferredTeams = { ...teams, americanFootballFavoriteIds: nflFavorites ?? [] };
  const request = { limit, location: anchor.location, viewer, discoveryWeights, preferredTeams };
  const { data, error, isLoading, reload } = useScopedRead(
    isReady ? describeSuggestionScope(request) : null,
    ({ isReload, isWanted }) =>
      loadWithinBudget(() => fetchCachedSuggestedFollows(request, isReload), isWanted),
  );

  const { blockedUserIds } = viewer;
  const items = useMemo(
    () =>
      (data ?? []).filter(({ id, subjectKey }) => !dismissedKeys.has(id) && !blockedUserIds.has(subjectKey)),
    [blockedUserIds, data, dismissedKeys],
  );

  const enabled = viewer.viewerUserId !== null;
  const isWaiting = enabled && (!isReady || isLoading);
  return {
    items,
    enabled,
    isLoading: isWaiting,
    isOutdated: error !== undefined && items.length > 0,
    error: error && items.length === 0 ? error.message : null,
    listPhase: resolveAsyncListPhase({
      isLoading: isWaiting,
      hasError: error !== undefined,
      hasLoaded: data !== undefined,
      itemCount: items.length,
    }),
    refresh: reload,
    dismiss,
  };
}
