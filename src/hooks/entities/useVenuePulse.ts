import { currentTime } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { deriveVenuePulseState } from '@/domain/entities/venuePulse';
import { useHasActiveLiveSession } from '@/hooks/live/useActiveLiveSessions';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useExpiry } from '@/hooks/scene-status/useExpiry';
import { useVisibleSceneStatuses } from '@/hooks/scene-status/useVisibleSceneStatuses';
import { useClockTexts } from '@/hooks/shell/useClockTexts';
import { fetchVenueSocialPulse } from '@/services/entities/venuePulse';

const RELOAD_ON = [subscribeToMinuteTicks];

export type VenuePulse = ReturnType<typeof useVenuePulse>;

export function useVenuePulse({
  watchPlaceId,
  cityKey,
  isInView,
  upcomingEvents,
}: {
  watchPlaceId: string | null;
  cityKey: string | null;
  isInView: boolean;
  upcomingEvents: readonly { startTime: string }[];
}) {
  const { byClock } = useClockTexts();
  const live = useHasActiveLiveSession({ placeId: watchPlaceId, enabled: watchPlaceId !== null });
  const social = useScopedRead(watchPlaceId, () => fetchVenueSocialPulse(watchPlaceId ?? ''), {
    isInView,
    reloadOn: RELOAD_ON,
  });
  const friendsHereNow = social.data?.friendsHereNow ?? [];
  useExpiry(
    friendsHereNow.map(({ checkinExpiresAt }) => checkinExpiresAt),
    () =>
      social.change((pulse) => ({
        ...pulse,
        friendsHereNow: pulse.friendsHereNow.filter(
          ({ checkinExpiresAt }) => (parseInstant(checkinExpiresAt) ?? 0) > currentTime(),
        ),
      })),
  );
  const openToPlans = useVisibleSceneStatuses(cityKey, { enabled: watchPlaceId !== null });
  const activityBucket = social.data?.activityBucket ?? 'none';

  return {
    state: byClock(() =>
      deriveVenuePulseState({
        isLiveNow: live.isLiveNow,
        hasActiveCheckins: activityBucket !== 'none',
        upcomingEvents,
      }),
    ),
    live,
    social: {
      isLoading: social.status === 'loading',
      hasFailed: social.error !== undefined,
      activityBucket,
      friendsHereNow,
      friendsGoing: social.data?.friendsGoing ?? [],
      friendsFollowingVenue: social.data?.friendsFollowingVenue ?? [],
      refresh: () => void social.reload(),
    },
    openToPlans,
  };
}
