import { useMemo, useState } from 'react';

import { sumBy } from '@/core/values/lists';
import type { PulseLiveSession } from '@/domain/live/liveSession';
import { shouldShowHeatingUpBanner } from '@/domain/notifications/heatingUp';
import type { NotificationItem } from '@/domain/notifications/notificationItem';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchTrendingPlaceSignals } from '@/services/map/trendingSignals';
import {
  dismissBanner,
  isBannerDismissed,
  type LiveBannerKind,
  readCooledEventIds,
} from '@/services/notifications/bannerDismissals';

export type LiveBanner = {
  kind: LiveBannerKind;
  eventCount: number;
  peopleCount?: number;
  city?: string;
  eventIds: string[];
};

/** What stands above the list: the member's events that fill up now, or else who is live in the city. */
export function useLiveBanner(
  items: readonly NotificationItem[],
  liveSessions: readonly PulseLiveSession[],
  isInView: boolean,
) {
  const { backendCityKey, cityKey, cityName } = useDiscoveryCityAnchor();
  const [dismissed, setDismissed] = useState<LiveBannerKind[]>([]);
  const key = backendCityKey ?? cityKey;
  const { value } = useScopedValue(
    key ?? null,
    async () => {
      const [signals, cooledEventIds, ...hidden] = await Promise.all([
        fetchTrendingPlaceSignals(key ?? ''),
        readCooledEventIds(),
        isBannerDismissed('events_heating_up'),
        isBannerDismissed('go_live'),
      ]);
      const proofs = signals.map(
        ({ relatedEventId, uniqueUserCount, baselineUniqueUserCount }) =>
          [
            relatedEventId ?? '',
            { uniqueActorsLast30Min: uniqueUserCount, uniqueActorsBaseline: baselineUniqueUserCount },
          ] as const,
      );
      return { proofs: new Map(proofs), cooledEventIds, hidden };
    },
    { isInView },
  );

  const banner = useMemo((): LiveBanner | null => {
    if (!value) return null;
    const [hidesHeating, hidesLive] = value.hidden;
    const heating = shouldShowHeatingUpBanner(items, value.cooledEventIds, value.proofs);
    if (heating.show && !hidesHeating && !dismissed.includes('events_heating_up'))
      return { kind: 'events_heating_up', eventCount: heating.count, eventIds: heating.eventIds };
    if (liveSessions.length === 0 || hidesLive || dismissed.includes('go_live')) return null;
    return {
      kind: 'go_live',
      eventCount: liveSessions.length,
      peopleCount: sumBy(liveSessions, ({ viewerCount }) => viewerCount),
      city: cityName,
      eventIds: [],
    };
  }, [cityName, dismissed, items, liveSessions, value]);

  function dismiss() {
    if (!banner) return;
    setDismissed((kinds) => [...kinds, banner.kind]);
    // At worst it comes back.
    void dismissBanner(banner.kind, banner.eventIds).catch(() => undefined);
  }

  return { banner, dismiss };
}
