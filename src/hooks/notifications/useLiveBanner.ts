/*
 * Chooses the one banner above the notification list, either for events that are heating up or for
 * live sessions by others. It loads trending signals and earlier dismissals together, derives the
 * banner from them, and lets the list wait briefly for the result. When the list is drawn, it
 * settles whether there is room for a banner, and that decision holds until the list is no longer
 * drawn.
 */
import { useMemo, useState } from 'react';

import { useAuthSessionStore } from '@/core/session/sessionStore';
import { SECOND_MS } from '@/core/time/durations';
import { sumBy } from '@/core/values/lists';
import type { PulseLiveSession } from '@/domain/live/liveSession';
import { shouldShowHeatingUpBanner } from '@/domain/notifications/heatingUp';
import type { NotificationItem } from '@/domain/notifications/notificationItem';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useHasWaitedTooLong } from '@/hooks/reads/useHasWaitedTooLong';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchTrendingPlaceSignals } from '@/services/map/trendingSignals';
import {
  dismissBanner,
  isBannerDismissed,
  type LiveBannerKind,
  readRecentlyDismissedEventIds,
} from '@/services/notifications/bannerDismissals';

/**
 * `peopleCount` and `city` are set only for 'go_live', whose `eventIds` is empty.
 */
export type LiveBanner = {
  kind: LiveBannerKind;
  eventCount: number;
  peopleCount?: number;
  city?: string;
  eventIds: string[];
};

/** How long the list waits for the banner above it. */
const PATIENCE_MS = SECOND_MS;

/** If the banner loads too late, it would push the rows down, so it is shown at the next visit instead. */
export function useLiveBanner(
  items: readonly NotificationItem[],
  liveSessions: readonly PulseLiveSession[],
  { isInView, isLoading }: { isInView: boolean; isLoading: boolean },
) {
  const { backendCityKey, cityKey, cityName } = useDiscoveryCityAnchor();
  const userId = useAuthSessionStore(({ session }) => session.userId);
  const key = backendCityKey ?? cityKey;
  const { value, status, change } = useScopedValue(
    key ?? null,
    async () => {
      // If one of the four reads fails, the whole load fails, so there is no value with only some
      // of the dismissals.
      const [signals, cooledEventIds, hidesHeating, hidesLive] = await Promise.all([
        fetchTrendingPlaceSignals(key ?? ''),
        readRecentlyDismissedEventIds(),
        isBannerDismissed('events_heating_up'),
        isBannerDismissed('go_live'),
      ]);
      // Signals without an event share the key '', where the last one wins in the map.
      const proofs = signals.map(
        ({ relatedEventId, uniqueUserCount, baselineUniqueUserCount }) =>
          [
            relatedEventId ?? '',
            { uniqueActorsLast30Min: uniqueUserCount, uniqueActorsBaseline: baselineUniqueUserCount },
          ] as const,
      );
      return {
        proofs: new Map(proofs),
        cooledEventIds,
        hides: { events_heating_up: hidesHeating, go_live: hidesLive },
      };
    },
    { isInView },
  );

  // Heating up comes first. Live sessions get their turn only if that banner has nothing to show
  // or was dismissed.
  const banner = useMemo((): LiveBanner | null => {
    if (!value) return null;
    const heating = shouldShowHeatingUpBanner(items, value.cooledEventIds, value.proofs);
    if (heating.show && !value.hides.events_heating_up)
      return { kind: 'events_heating_up', eventCount: heating.count, eventIds: heating.eventIds };
    // The member's own session doesn't count. With three sessions, one of them their own and the
    // others with 4 and 6 viewers, the banner tells of 2 sessions and 10 people.
    const others = liveSessions.filter(({ createdBy }) => createdBy !== userId);
    if (others.length === 0 || value.hides.go_live) return null;
    return {
      kind: 'go_live',
      eventCount: others.length,
      peopleCount: sumBy(others, ({ viewerCount }) => viewerCount),
      city: cityName,
      eventIds: [],
    };
  }, [cityName, items, liveSessions, userId, value]);

  const isAwaited = status === 'loading';
  // Settled means that the load has ended, well or badly, or that the patience has run out.
  const isSettled = useHasWaitedTooLong(isAwaited, PATIENCE_MS) || !isAwaited;
  const isListDrawn = isInView && !isLoading && isSettled;
  /** Whether the banner may be shown. Decided once, when the list is rendered. */
  const [hasRoom, setHasRoom] = useState<boolean | null>(null);
  // Setting state while rendering makes React render again at once, before the list is shown. The
  // condition is false as soon as the decision matches `isListDrawn`, so this doesn't loop.
  // Leaving the view resets the decision to null, and the next visit decides anew.
  if (isListDrawn !== (hasRoom !== null)) setHasRoom(isListDrawn ? banner !== null : null);

  function dismiss() {
    if (!banner) return;
    // Hides the banner at once, without waiting for storage. After the heating-up banner is
    // dismissed, the live banner can take its place, since the room has already been granted.
    change((shown) => ({ ...shown, hides: { ...shown.hides, [banner.kind]: true } }));
    // Ignore errors here. If the dismissal isn't stored, the banner just appears again later.
    void dismissBanner(banner.kind, banner.eventIds).catch(() => undefined);
  }

  // Only false holds the banner back. Null means that the list isn't drawn yet, so a banner can't
  // push anything down.
  return { banner: hasRoom === false ? null : banner, isLoading: isLoading || !isSettled, dismiss };
}
