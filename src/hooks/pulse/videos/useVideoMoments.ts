import { createBackendSuccess } from '@/core/backend/result';
import type { MaybeText } from '@/core/text/maybeText';
import { trimToNull } from '@/core/text/trim';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchApprovedVideoMoments, fetchWorldCupVideoMomentSections } from '@/services/pulse/videoReads';

const CITY_LIMIT = 30;
const EVENT_LIMIT = 12;

async function readCityMoments(cityKey: MaybeText) {
  const [moments, sections] = await Promise.all([
    fetchApprovedVideoMoments({ cityKey, limit: CITY_LIMIT }),
    fetchWorldCupVideoMomentSections(cityKey),
  ]);
  return moments.ok
    ? createBackendSuccess({ moments: moments.data, sections: sections.ok ? sections.data : [] })
    : moments;
}

export function useVideoMoments(cityKey: MaybeText) {
  const { data, error, isLoading, reload } = useScopedRead(cityKey ?? '', () => readCityMoments(cityKey));
  return { moments: [], sections: [], ...data, isLoading, loadError: error?.message, refresh: reload };
}

export function useEventVideoMoments(eventId: MaybeText) {
  const { data = [], isLoading } = useScopedRead(trimToNull(eventId), () =>
    fetchApprovedVideoMoments({ eventId, limit: EVENT_LIMIT }),
  );
  return { moments: data, isLoading };
}
