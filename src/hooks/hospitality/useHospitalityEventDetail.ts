import { isUuid } from '@/core/text/uuid';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useWhileOpen } from '@/hooks/reads/useWhileOpen';
import { fetchHospitalityEventById } from '@/services/hospitality/hospitalityEvents';

/** If `event` is null after loading without an error, the listing doesn't exist. */
export function useHospitalityEventDetail(routeId = '') {
  const id = routeId.trim();
  const { data, error, isLoading, reload } = useScopedRead(
    isUuid(id) ? id : null,
    ({ isReload }) => fetchHospitalityEventById(id, { forceRefresh: isReload }),
    useWhileOpen(),
  );
  return { event: data ?? null, isLoading, loadError: error?.userMessage ?? null, refresh: reload };
}
