import { trimToEmpty } from '@/core/text/trim';
import type { HospitalityEvent } from '@/domain/hospitality/hospitalityEvent';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { type ScopedReadOptions, useScopedRead } from '@/hooks/reads/useScopedRead';
import { getCityListings, peekCityListings } from '@/services/hospitality/cityListings';

const NO_LISTINGS: HospitalityEvent[] = [];

export function useHospitalityEvents(
  givenCityKey: string | null | undefined,
  options?: Pick<ScopedReadOptions<HospitalityEvent[]>, 'isInView' | 'reloadOn'>,
) {
  const cityKey = trimToEmpty(givenCityKey);
  const viewerId = useSessionOwnerId();
  const { data, error, status, reload } = useScopedRead(
    cityKey || null,
    ({ isReload: forceRefresh, onBackgroundRefresh }) =>
      getCityListings(viewerId, cityKey, { forceRefresh, onBackgroundRefresh }),
    { ...options, peek: () => peekCityListings(viewerId, cityKey) },
  );
  return {
    events: data ?? NO_LISTINGS,
    isLoading: status === 'loading',
    loadError: error?.message ?? null,
    refresh: reload,
  };
}
