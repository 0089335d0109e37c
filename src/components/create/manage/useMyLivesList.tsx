/*
 * Builds the list props for the creator's broadcasts, split into live and ended ones. The filter
 * is derived on each render from the sessions and the user's choice, so it follows when a
 * broadcast ends. Ending one goes through the backend first, and the returned session then
 * replaces the old one in the held list.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { alertFailure } from '@/core/backend/alertFailure';
import { resolveGoLiveCameraRoute, resolveGoLiveDetailsRoute } from '@/domain/live/host/goLiveRoutes';
import type { PulseLiveSession } from '@/domain/live/liveSession';
import { isStaleLiveSession } from '@/domain/live/staleSessions';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import type { useMyLiveSessions } from '@/hooks/live/useMyLiveSessions';
import { endPulseLiveSession } from '@/services/live/liveSessionEnding';

import { ManageLiveSessionCard } from './ManageLiveSessionCard';

/**
 * The ids double as session statuses and as keys of `listed`, so a new filter needs an entry there
 * too.
 */
const LIVE_FILTERS = [
  { id: 'live', label: 'create.manageExtras.liveSessionLiveBadge' },
  { id: 'ended', label: 'create.manageExtras.liveSessionEndedBadge' },
] as const;
type LiveFilter = (typeof LIVE_FILTERS)[number]['id'];

export function useMyLivesList(lives: ReturnType<typeof useMyLiveSessions>) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { data: sessions = [], error, status, reload, change } = lives;
  const { running, attempt } = useSingleAttempt<string>();
  // Undefined until the user picks a filter, which leaves the default free to change with the
  // sessions.
  const [chosen, setChosen] = useState<LiveFilter>();
  const listed = {
    live: sessions.filter((session) => session.status === 'live'),
    // Skips deleted broadcasts, which have a status of their own.
    ended: sessions.filter((session) => session.status === 'ended'),
  };
  const hasEnded = listed.ended.length > 0;
  const first = hasEnded && listed.live.length === 0 ? 'ended' : 'live';
  // With 0 live and 2 ended sessions the list opens on "ended"; with 1 live it opens on "live". If
  // nothing has ended, an earlier choice is ignored, because the filters are hidden and the user
  // couldn't switch back.
  const filter = (hasEnded && chosen) || first;

  const endLive = ({ id }: PulseLiveSession) =>
    attempt(id, async () => {
      // The id passed to `attempt` is what `running` is compared with below, so just the card
      // being ended shows as busy.
      const ended = await endPulseLiveSession(id);
      // A failure returns here, before the list is touched, so the session stays live and can be
      // ended again.
      if (!ended.ok) return alertFailure(t('create.manage.endLiveFailed'), ended.error);
      const { session } = ended.data;
      // Takes over the backend's version of the session. Once its status is "ended", the next
      // render moves it to the other filter without a reload.
      change((held) => held.map((other) => (other.id === id ? session : other)));
    });

  // The filter "ended" is chosen only when it has sessions, so the empty state belongs to "live".
  // Its title depends on whether there are ended broadcasts to look at, and an error replaces it
  // with a retry.
  return {
    filters: hasEnded
      ? LIVE_FILTERS.map(({ id, label }) => ({ id, label: t(label), count: listed[id].length }))
      : [],
    selectedFilter: filter,
    onFilterChange: setChosen,
    items: listed[filter],
    keyExtractor: ({ id }: PulseLiveSession) => id,
    renderItem: (session: PulseLiveSession) => (
      <ManageLiveSessionCard
        session={session}
        isStale={isStaleLiveSession(session)}
        onResumeLive={({ id }) => router.push(resolveGoLiveCameraRoute({ sessionId: id }))}
        onAddDetails={({ id, cityKey }) =>
          router.push(resolveGoLiveDetailsRoute({ sessionId: id, cityName: cityKey }))
        }
        onEndLive={(ended) => void endLive(ended)}
        isEnding={running === session.id}
      />
    ),
    isLoading: status === 'loading',
    onRefresh: reload,
    isOutdated: status === 'outdated',
    empty: error
      ? ({
          icon: 'cloud-offline-outline',
          title: t('create.manage.livesFailedTitle'),
          body: t('create.hostStudio.failedBody'),
          actionLabel: t('common.retry'),
          onAction: () => void reload(),
        } as const)
      : ({
          icon: 'radio-outline',
          title: t(hasEnded ? 'create.manage.empty.liveTitle' : 'create.manageExtras.livesEmptyTitle'),
          body: t('create.manageExtras.livesEmptyBody'),
        } as const),
    testID: 'create-manage-lives',
  };
}
