import { useMemo, useSyncExternalStore } from 'react';

import { useCityEdition } from '@design/theme/theme';

import { getCalendarDayKey } from '@/core/time/calendarDays';
import { currentTime } from '@/core/time/clock';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { resolveCityIdentity } from '@/domain/home/cityIdentity';
import {
  type CulturalOverlay,
  type DayWindow,
  getActiveCulturalOverlay,
  selectCulturalOverlayEvents,
} from '@/domain/home/culturalOverlays';
import { useHomeSearchableEvents } from '@/stores/home/useHomeSearchableEventsStore';

export function useActiveCulturalProgramme(window: Partial<DayWindow> = {}): CulturalOverlay | null {
  const { startDate, endDate } = window;
  const identity = resolveCityIdentity(useCityEdition());
  const candidate = useSyncExternalStore(subscribeToMinuteTicks, () => {
    const timeZone = identity.culturalOverlays[0]?.timeZone;
    return timeZone ? getActiveCulturalOverlay(identity, getCalendarDayKey(currentTime(), timeZone)) : null;
  });
  const events = useHomeSearchableEvents(candidate !== null);

  return useMemo(() => {
    const days = startDate && endDate ? { startDate, endDate } : undefined;
    return candidate && selectCulturalOverlayEvents(candidate, events, days).length > 0 ? candidate : null;
  }, [candidate, events, startDate, endDate]);
}
