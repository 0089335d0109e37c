import { useRouter } from 'expo-router';
import { useCallback } from 'react';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { resolveEventRouteId, withEventDetailHeroParams } from '@/domain/events/eventRoutes';
import { isHospitalityEventRouteId } from '@/domain/hospitality/listingRoutes';
import { homeEventToDetailHeroInput } from '@/domain/imagery/sources/heroImage';
import { mapDiscoveryEventToPulseCard } from '@/domain/pulse/cards/discoveryCard';
import { prefetchEventDetailHeroImage } from '@/hooks/imagery/imagePrefetch';
import { allowsRuntimeMockSeed } from '@/services/auth/mockGuards';
import { logEventRouteDev } from '@/services/home/eventRouteLog';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';
import { setOpenedEventCard } from '@/stores/pulse/pulseCardCache';

export function useOpenEvent(source: string) {
  const router = useRouter();
  return useCallback(
    (event: DiscoveryEvent) => {
      if (isHospitalityEventRouteId(event.id)) {
        pushEventDetailOnce(router, { id: event.id });
        return;
      }

      const id = resolveEventRouteId(event, { allowMockIds: allowsRuntimeMockSeed() });
      logEventRouteDev({ phase: 'press', source, eventId: event.id, backendEventId: id, found: id !== null });
      if (!id) return;
      prefetchEventDetailHeroImage(homeEventToDetailHeroInput(event));
      setOpenedEventCard(mapDiscoveryEventToPulseCard(event));
      pushEventDetailOnce(router, withEventDetailHeroParams({ id }, event.image));
    },
    [router, source],
  );
}
