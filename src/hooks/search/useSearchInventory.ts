import { useMemo } from 'react';

import { uniqueBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { mapHospitalityEventToDiscoveryEvent } from '@/domain/hospitality/listingAsEvent';
import { resolveSearchFoundationAvailability } from '@/domain/search/results/readHealth';
import type { SceneSearchLocation } from '@/domain/search/scene/sceneScopeMatching';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import type { DiscoveryAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useListedEvents } from '@/hooks/events/useListedEvents';
import { useHospitalityEvents } from '@/hooks/hospitality/useHospitalityEvents';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import {
  type DiscoveryFoundationRequest,
  getDiscoveryFoundation,
  peekDiscoveryFoundation,
} from '@/services/discovery/discoveryFoundation';
import { buildDiscoveryFoundationCacheKey } from '@/services/discovery/foundationScope';
import { buildInventoryRequests } from '@/services/search/inventoryRequests';

import { type ResultUpdates, useResultUpdates } from './useResultUpdates';

const NO_EVENTS: readonly DiscoveryEvent[] = [];

function useFoundation(request: DiscoveryFoundationRequest | null, updates: ResultUpdates) {
  const key = request && `${buildDiscoveryFoundationCacheKey(request)}|${request.location.revision}`;
  return useScopedRead<readonly DiscoveryEvent[], string>(
    key,
    async ({ isReload, onBackgroundRefresh }) => {
      if (!request) return { ok: true, data: NO_EVENTS };
      const { events, loadError } = await getDiscoveryFoundation({
        ...request,
        forceRefresh: isReload,
        onBackgroundRefresh,
      });
      const availability = resolveSearchFoundationAvailability({ eventCount: events.length, loadError });
      return availability === 'failed'
        ? { ok: false, error: loadError ?? availability }
        : { ok: true, data: events };
    },
    { ...updates, peek: () => request && peekDiscoveryFoundation(request)?.events },
  );
}

export function useSearchInventory(anchor: DiscoveryAnchor, asked: SceneSearchLocation, enabled: boolean) {
  const userId = useSessionOwnerId();
  const isReady = enabled && anchor.hydrated;
  const { here, there } = buildInventoryRequests(anchor, asked, userId);

  const updates = useResultUpdates();
  const own = useFoundation(isReady ? here : null, updates);
  const wanted = useFoundation(isReady ? there : null, updates);
  const answering = there ? wanted : own;
  const listingsKey = asked.backendCityKey ?? anchor.backendCityKey;
  const { events: listings } = useHospitalityEvents(isReady ? listingsKey : null, updates);
  const loadedEvents = useMemo(
    () =>
      uniqueBy(
        [
          ...(wanted.data ?? NO_EVENTS),
          ...(own.data ?? NO_EVENTS),
          ...listings.map((listing) =>
            mapHospitalityEventToDiscoveryEvent(listing, { cityKey: listingsKey }),
          ),
        ],
        ({ id }) => id,
      ),
    [own.data, wanted.data, listings, listingsKey],
  );

  return {
    events: useListedEvents(loadedEvents, isReady),
    isLoading: answering.isLoading,
    hasFailed: answering.error !== undefined,
    async reload() {
      await Promise.all([own.reload(), there && wanted.reload()]);
    },
  };
}
