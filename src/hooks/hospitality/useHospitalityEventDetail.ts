import { useEffect, useState } from 'react';

import { isUuid } from '@/core/text/uuid';
import type { HospitalityEvent } from '@/domain/hospitality/hospitalityEvent';
import { fetchHospitalityEventById } from '@/services/hospitality/hospitalityEvents';

type Held = { id: string; attempt: number; event: HospitalityEvent | null; loadError: string | null };

/** With no event, no error and nothing loading, there is no such listing. */
export function useHospitalityEventDetail(routeId: string | undefined) {
  const trimmed = routeId?.trim();
  const id = isUuid(trimmed) ? trimmed : null;
  const [held, setHeld] = useState<Held | null>(null);
  const [attempt, setAttempt] = useState(0);

  useEffect(() => {
    if (!id) return undefined;
    let isWanted = true;
    void fetchHospitalityEventById(id, { forceRefresh: attempt > 0 }).then((result) => {
      if (!isWanted) return;
      setHeld((shown) =>
        result.ok
          ? { id, attempt, event: result.data, loadError: null }
          : {
              id,
              attempt,
              event: shown?.id === id ? shown.event : null,
              loadError: result.error.userMessage,
            },
      );
    });
    return () => {
      isWanted = false;
    };
  }, [id, attempt]);

  const current = held?.id === id ? held : null;
  return {
    event: current?.event ?? null,
    isLoading: id !== null && current?.attempt !== attempt,
    loadError: current?.loadError ?? null,
    refresh: () => setAttempt((count) => count + 1),
  };
}
