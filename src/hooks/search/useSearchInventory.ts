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
import { useRetryWhileFailed } from '@/hooks/reads/useRetryWhileFailed';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import {
  type DiscoveryFoundationRequest,
  getDiscoveryFoundation,
  peekDiscoveryFoundation,
} from '@/services/discovery/discoveryFoundation';
import { buildDiscoveryFoundationCacheKey } from '@/services/discovery/foundationScope';
import { buildInventoryRequests } from '@/services/search/inventoryRequests';

import { type ResultUpdates, useResultUpdates } from './useResultUpdates';

type FoundEvents = { events: readonly DiscoveryEvent[]; isOutdated: boolean };

const NO_EVENTS: readonly DiscoveryEvent[] = [];

async function readEvents(request: DiscoveryFoundationRequest): Promise<FoundEvents> {
  const { events, loadError } = await getDiscoveryFoundation(request);
  const availability = resolveSearchFoundationAvailability({ eventCount: events.length, loadError });
  if (availability === 'failed') throw new Error(loadError ?? availability);
  return { events, isOutdated: loadError !== null };
}

function peekEvents(request: DiscoveryFoundationRequest): FoundEvents | null {
  const held = peekDiscoveryFoundation(request);
  return held && { events: held.events, isOutdated: false };
}

function useFoundation(request: DiscoveryFoundationRequest | null, updates: ResultUpdates) {
  const key = request && `${buildDiscoveryFoundationCacheKey(request)}|${request.location.revision}`;
  const read = useScopedValue<FoundEvents | null>(
    key,
    async ({ isReload, onBackgroundRefresh }) =>
      request && readEvents({ ...request, forceRefresh: isReload, onBackgroundRefresh }),
    { ...updates, peek: () => request && peekEvents(request) },
  );
  // After a failed read, the events may be from the device's cache.
  useRetryWhileFailed(read.value?.isOutdated === true, read.reload);
  return { ...read, events: read.value?.events ?? NO_EVENTS };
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
          ...wanted.events,
          ...own.events,
          ...listings.map((listing) =>
            mapHospitalityEventToDiscoveryEvent(listing, { cityKey: listingsKey }),
          ),
        ],
        ({ id }) => id,
      ),
    [own.events, wanted.events, listings, listingsKey],
  );

  return {
    events: useListedEvents(loadedEvents, isReady),
    isLoading: answering.isLoading,
    hasFailed: answering.hasFailed,
    async reload() {
      await Promise.all([own.reload(), there && wanted.reload()]);
    },
  };
}
