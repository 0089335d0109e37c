import { useCallback, useEffect, useMemo, useRef, useState } from 'react';

import { createInFlight } from '@/core/async/inFlight';
import { MINUTE_MS } from '@/core/time/durations';
import { readStringList } from '@/core/values/read';
import { isBroadcasting, type PulseLiveSession } from '@/domain/live/liveSession';
import { type ActiveLiveSessionsQuery, fetchActiveLiveSessions } from '@/services/live/liveSessionReads';

const LINKS = ['eventId', 'placeId', 'matchId', 'teamId', 'countryCode'] as const;
type Link = (typeof LINKS)[number];

/** The last answer, and the query that it belongs to. */
type Answer = { key: string; sessions: PulseLiveSession[]; failed: boolean; checkedAt: number };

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

/** The same object for as long as the scope means the same, however its caller builds it. */
function useStableQuery({
  cityKey,
  cityKeys,
  eventId,
  placeId,
  matchId,
  teamId,
  countryCode,
  limit,
}: ActiveLiveSessionsQuery) {
  const cities = readStringList(cityKeys ?? [cityKey])
    .sort()
    .join('|');
  return useMemo(
    () => ({ cityKeys: cities.split('|'), eventId, placeId, matchId, teamId, countryCode, limit }),
    [cities, eventId, placeId, matchId, teamId, countryCode, limit],
  );
}

/** The public broadcasts of a scope, read again every minute. A failed read keeps the last list. */
export function useActiveLiveSessions({
  enabled = true,
  ...scope
}: ActiveLiveSessionsQuery & { enabled?: boolean } = {}) {
  const query = useStableQuery(scope);
  const key = JSON.stringify(query);
  const [answer, setAnswer] = useState<Answer | null>(null);
  const generation = useRef(0);

  const refresh = useCallback((): Promise<void> => {
    if (!enabled) return Promise.resolve();
    const startedIn = generation.current;
    return reads
      .run(key, () => fetchActiveLiveSessions(query))
      .then((result) => {
        if (startedIn !== generation.current) return;
        setAnswer((last) => {
          const kept = last?.key === key ? last.sessions : [];
          return {
            key,
            sessions: result.ok ? result.data.sessions : kept,
            failed: !result.ok,
            checkedAt: Date.now(),
          };
        });
      });
  }, [enabled, key, query]);

  useEffect(() => {
    if (!enabled) return undefined;
    void refresh();
    const timer = setInterval(() => void refresh(), MINUTE_MS);
    return () => {
      clearInterval(timer);
      generation.current += 1;
    };
  }, [enabled, refresh]);

  const current = enabled && answer?.key === key ? answer : null;
  const index = useMemo(
    () => buildIndex(current?.sessions.filter((session) => isBroadcasting(session, current.checkedAt)) ?? []),
    [current],
  );
  return {
    ...index,
    isLoading: enabled && !current,
    failed: current?.failed ?? false,
    refresh,
  };
}

/** For a "Live now" badge. */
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
