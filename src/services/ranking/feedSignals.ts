import { raceTimeout } from '@/core/async/timeout';
import type { BackendResult } from '@/core/backend/result';
import type { CityReference } from '@/domain/geography/cityTypes';
import type { FeedSignals } from '@/domain/ranking/feed/rankEventsFeed';
import { fetchDismissedSuggestionKeys } from '@/services/social/suggestions/dismissals';
import { fetchFollowsForRanking } from '@/services/social/userFollows';

import { fetchCachedUserPreferenceProfile } from './preferenceProfile';
import { fetchCityTrendingSignals, fetchEventSocialSignalsForCity } from './socialSignals';

const SIGNAL_DEADLINE_MS = 1500;

export function settleOptionalBeforeDeadline<Value>(
  work: Promise<Value>,
  deadlineMs: number,
): Promise<Value | undefined> {
  return raceTimeout(work, Math.max(0, deadlineMs), () => undefined).catch(() => undefined);
}

async function optionalData<Data>(read: Promise<BackendResult<Data>>): Promise<Data | undefined> {
  const result = await settleOptionalBeforeDeadline(read, SIGNAL_DEADLINE_MS);
  return result?.ok ? result.data : undefined;
}

export async function loadFeedSignals({
  userId,
  ...city
}: CityReference & { userId?: string | null }): Promise<FeedSignals> {
  const [social, trending, preferenceProfile, follows, dismissedKeys] = await Promise.all([
    optionalData(fetchEventSocialSignalsForCity(city)),
    optionalData(fetchCityTrendingSignals(city)),
    userId
      ? settleOptionalBeforeDeadline(fetchCachedUserPreferenceProfile(userId), SIGNAL_DEADLINE_MS)
      : undefined,
    userId ? optionalData(fetchFollowsForRanking()) : undefined,
    userId ? optionalData(fetchDismissedSuggestionKeys()) : undefined,
  ]);
  return { social, trending, preferenceProfile, follows, dismissedKeys };
}
