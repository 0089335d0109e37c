import { useMemo } from 'react';

import { createInFlight } from '@/core/async/inFlight';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { readStringList } from '@/core/values/read';
import { isBroadcasting, type PulseLiveSession } from '@/domain/live/liveSession';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { type ActiveLiveSessionsQuery, fetchActiveLiveSessions } from '@/services/live/liveSessionReads';

const LINKS = ['eventId', 'placeId', 'matchId', 'teamId', 'countryCode'] as const;
type Link = (typeof LINKS)[number];

const reads = createInFlight<Awaited<ReturnType<typeof fetchActiveLiveSessions>>>();

function buildIndex(sessions: PulseLiveSession[]) {
  const idsOf = (link: Link) => new Set(sessions.flatMap((session) => session[link] ?? []));
  return {
    sessions,
    liveEventIds: idsOf('eventId'),
    livePlaceIds: idsOf('placeId'),
    liveMatchIds: idsOf('matchId'),
    liveTeamIds: idsOf('teamId'),
    liveCountryCodes: idsOf('countryCode'),
  };
}

export type ActiveLiveSessionIndex = ReturnType<typeof buildIndex>;

/** After a failed read, keeps the broadcasts that may still be running. */
export function useActiveLiveSessions({
  enabled = true,
  cityKey,
  cityKeys,
  eventId,
  placeId,
  matchId,
  teamId,
  countryCode,
  limit,
}: ActiveLiveSessionsQuery & { enabled?: boolean } = {}) {
  const cities = readStringList(cityKeys ?? [cityKey]).sort();
  const query = { cityKeys: cities, eventId, placeId, matchId, teamId, countryCode, limit };
  const key = JSON.stringify(query);
  const { data, error, status, reload } = useScopedRead(
    enabled ? key : null,
    async () => {
      const result = await reads.run(key, () => fetchActiveLiveSessions(query));
      return result.ok ? result : { ok: false, error: { failedAt: Date.now() } };
    },
    { reloadOn: [subscribeToMinuteTicks], isPublic: true },
  );

  const index = useMemo(() => {
    const sessions = data?.sessions ?? [];
    return buildIndex(
      error ? sessions.filter((session) => isBroadcasting(session, error.failedAt)) : sessions,
    );
  }, [data, error]);
  return { ...index, isLoading: status === 'loading', failed: error !== undefined, refresh: reload };
}

export function useHasActiveLiveSession(
  subject: Partial<Record<Link | 'cityKey', string | null>> & { enabled?: boolean },
) {
  const { sessions, isLoading } = useActiveLiveSessions({
    enabled: subject.enabled,
    cityKey: subject.cityKey ?? undefined,
    eventId: subject.eventId ?? undefined,
    placeId: subject.placeId ?? undefined,
    matchId: subject.matchId ?? undefined,
    teamId: subject.teamId ?? undefined,
    countryCode: subject.countryCode ?? undefined,
    limit: 5,
  });
  const [session = null] = LINKS.flatMap((link) =>
    sessions.filter((candidate) => subject[link] && candidate[link] === subject[link]),
  );
  return { isLiveNow: session !== null, session, isLoading };
}
