import { useMemo } from 'react';

import { getAuthAccountGeneration, useAuthSessionStore } from '@/core/session/sessionStore';
import { fetchActivityLogForUser } from '@/core/usage/activityLog';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import {
  type BehavioralPreferenceBoost,
  buildBehavioralPreferenceBoost,
  toBehavioralSignals,
  TRACKED_ACTIVITY_TYPES,
} from '@/domain/ranking/signals/behavioralBoost';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { settledMemberId } from '@/services/ranking/preferenceProfile';

const ACTIVITY_LIMIT = 50;

async function fetchEventActivity(owner: string) {
  const result = await fetchActivityLogForUser(owner, {
    limit: ACTIVITY_LIMIT,
    activityTypes: TRACKED_ACTIVITY_TYPES,
  });
  if (!result.ok) return result;
  return {
    ...result,
    data: result.data.filter((item) => item.userId === owner && item.entityType === 'event'),
  };
}

export function useBehavioralPreferenceBoost(events: readonly DiscoveryEvent[]): BehavioralPreferenceBoost {
  const owner = useAuthSessionStore(({ session }) => settledMemberId(session));
  const generation = useAuthSessionStore(getAuthAccountGeneration);
  const scope = owner && events.length > 0 ? `${owner}:${generation}` : null;
  const { data: items } = useScopedRead(scope, () => fetchEventActivity(owner ?? ''));

  return useMemo(
    () => (items ? buildBehavioralPreferenceBoost(toBehavioralSignals(items, events)) : {}),
    [items, events],
  );
}
