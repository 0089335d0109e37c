import { useEffect, useMemo, useState } from 'react';

import { getAuthAccountGeneration, useAuthSessionStore } from '@/core/session/sessionStore';
import { type ActivityLogItem, fetchActivityLogForUser } from '@/core/usage/activityLog';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import {
  type BehavioralPreferenceBoost,
  buildBehavioralPreferenceBoost,
  toBehavioralSignals,
  TRACKED_ACTIVITY_TYPES,
} from '@/domain/ranking/signals/behavioralBoost';
import { settledMemberId } from '@/services/ranking/preferenceProfile';

const ACTIVITY_LIMIT = 50;

type Activity = { owner: string; generation: number; items: ActivityLogItem[] };

/** What the member's recent saves and RSVPs among the listed events say about their taste. */
export function useBehavioralPreferenceBoost(events: readonly DiscoveryEvent[]): BehavioralPreferenceBoost {
  const owner = useAuthSessionStore(({ session }) => settledMemberId(session));
  const generation = useAuthSessionStore(getAuthAccountGeneration);
  const hasEvents = events.length > 0;
  const [activity, setActivity] = useState<Activity>();

  useEffect(() => {
    if (!owner || !hasEvents) return undefined;
    let isActive = true;
    const load = async () => {
      const result = await fetchActivityLogForUser(owner, {
        limit: ACTIVITY_LIMIT,
        activityTypes: TRACKED_ACTIVITY_TYPES,
      });
      if (!isActive || !result.ok) return;
      setActivity({
        owner,
        generation,
        items: result.data.filter((item) => item.userId === owner && item.entityType === 'event'),
      });
    };
    void load();
    return () => {
      isActive = false;
    };
  }, [owner, generation, hasEvents]);

  const items = activity?.owner === owner && activity.generation === generation ? activity.items : undefined;
  return useMemo(
    () => (items ? buildBehavioralPreferenceBoost(toBehavioralSignals(items, events)) : {}),
    [items, events],
  );
}
