import { useEffect } from 'react';

import { type FestivalSession, withSaved } from '@/domain/festivals/festivalSession';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useWhileOpen } from '@/hooks/reads/useWhileOpen';
import {
  fetchFestivalSessionsForParent,
  onFestivalSessionSaved,
} from '@/services/festivals/festivalSchedule';
import { festivalScheduleCacheKey, readScheduleCopy } from '@/services/festivals/scheduleCopy';

const NO_SESSIONS: FestivalSession[] = [];

export type FestivalSchedule = ReturnType<typeof useFestivalScheduleSessions>;

export function useFestivalScheduleSessions(parentEventId: string | null | undefined) {
  const userId = useSessionOwnerId();
  const key = parentEventId ? festivalScheduleCacheKey(parentEventId, userId) : null;
  const { data, error, status, reload, change } = useScopedRead<FestivalSession[], string>(
    key,
    async () => {
      const result = await fetchFestivalSessionsForParent({ parentEventId: parentEventId ?? '', userId });
      return result.error ? { ok: false, error: result.error } : { ok: true, data: result.sessions };
    },
    {
      readCopy: () => readScheduleCopy(key ?? ''),
      ...useWhileOpen(),
    },
  );

  useEffect(
    () =>
      onFestivalSessionSaved(({ key: savedIn, sessionId, saved }) => {
        if (savedIn === key) change((sessions) => withSaved(sessions, sessionId, saved));
      }),
    [key, change],
  );

  return {
    sessions: data ?? NO_SESSIONS,
    fromCache: status === 'outdated',
    error: error ?? null,
    loading: status === 'loading',
    retry: reload,
  };
}
