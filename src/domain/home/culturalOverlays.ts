/*
 * Decides whether a city programme is running on a day and which events belong to it. Days are
 * compared as text, and an event's start is first turned into a day in the programme's time zone.
 */
import { getCalendarDayKey } from '@/core/time/calendarDays';
import { parseInstant } from '@/core/time/instants';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

/** The first and the last day, as "YYYY-MM-DD". */
export type DayWindow = { startDate: string; endDate: string };

/** A city-wide programme that is highlighted while it runs. */
export type CulturalOverlay = DayWindow & {
  id: string;
  name: string;
  cityKey: string;
  enabled: boolean;
  timeZone?: string;
  /** Matches the texts of the programme's events. */
  evidence: RegExp;
};

/**
 * Zero-padded "YYYY-MM-DD" strings sort in date order, so plain comparison is enough. Both ends
 * are included.
 */
const includesDay = ({ startDate, endDate }: DayWindow, day: string) => startDate <= day && day <= endDate;

export function isCulturalOverlayActive(overlay: CulturalOverlay, day: string): boolean {
  return overlay.enabled && includesDay(overlay, day);
}

export function getActiveCulturalOverlay(
  identity: { culturalOverlays: readonly CulturalOverlay[] },
  day: string,
): CulturalOverlay | null {
  // If several programmes run on the same day, the first in the list wins.
  return identity.culturalOverlays.find((overlay) => isCulturalOverlayActive(overlay, day)) ?? null;
}

export function selectCulturalOverlayEvents(
  overlay: CulturalOverlay,
  events: readonly DiscoveryEvent[],
  window: DayWindow = overlay,
): DiscoveryEvent[] {
  return events.filter(({ sourceUrl, startTime, title, description, tags }) => {
    const startMs = parseInstant(startTime);
    if (!sourceUrl || startMs === null) return false;
    const day = getCalendarDayKey(startMs, overlay.timeZone ?? 'UTC');
    const text = [title, description, ...tags].join(' ');
    // `window` can narrow the programme's days but not extend them. `evidence` must not have the g
    // flag, since `test` would then carry its position from one event to the next.
    return includesDay(overlay, day) && includesDay(window, day) && overlay.evidence.test(text);
  });
}
