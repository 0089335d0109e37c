import { useCallback, useEffect, useMemo } from 'react';

import { t } from '@i18n/i18n';

import { hasRealBackendSession } from '@/core/session/authSession';
import { getAuthSession } from '@/core/session/sessionStore';
import { logPerfMetric } from '@/core/telemetry/perfMarks';
import { SECOND_MS } from '@/core/time/durations';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { selectIsEventSaved, useSavedEventsStore } from '@/stores/events/useSavedEventsStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { showToast } from '@/stores/shell/useAppToastStore';

const SAVED_IDS_FRESH_MS = 30 * SECOND_MS;

// Keeps one marked copy of each event, so that a card re-renders only when its own mark changes.
const markedCopies = new WeakMap<DiscoveryEvent, DiscoveryEvent>();

function withMark(event: DiscoveryEvent, isBookmarked: boolean): DiscoveryEvent {
  if (isBookmarked === Boolean(event.isBookmarked)) return event;
  const copy = markedCopies.get(event) ?? { ...event, isBookmarked };
  markedCopies.set(event, copy);
  return copy;
}

export async function rereadSavedMarks(cityKey: string, maxAgeMs = 0): Promise<void> {
  const startedAt = Date.now();
  const read = await useSavedEventsStore.getState().revalidate(maxAgeMs);
  if (!read) return;
  logPerfMetric('events_stage', {
    section: 'bookmarks_background',
    durationMs: Date.now() - startedAt,
    rows: read.ok ? (read.data.savedIds?.size ?? 0) : 0,
    source: read.ok ? 'fulfilled' : 'unavailable',
    cityKey,
  });
}

/** If saving fails, the store reverts the mark. */
async function applyToggle(eventId: string): Promise<void> {
  const saves = useSavedEventsStore.getState();
  const result = await saves.setSaved(eventId, !selectIsEventSaved(saves, eventId));
  if (result.ok) await useProfileStore.getState().reloadProfile();
  else showToast(t('eventDetail.toast.saveFailed'));
}

export function useFeedSavedMarks(rows: readonly DiscoveryEvent[], cityKey: string) {
  const { requireAuthAction } = useRequireAuthAction();
  // Select a string, so that the list stays the same until a mark changes, even if the saved events are reloaded.
  const savedIds = useSavedEventsStore((saves) =>
    rows.flatMap(({ id }) => (selectIsEventSaved(saves, id) ? id : [])).join(),
  );
  const events = useMemo(() => {
    const saved = new Set(savedIds.split(','));
    return rows.map((row) => withMark(row, saved.has(row.id)));
  }, [rows, savedIds]);

  useEffect(() => {
    if (rows.length > 0) void rereadSavedMarks(cityKey, SAVED_IDS_FRESH_MS);
  }, [cityKey, rows]);

  const toggleBookmark = useCallback(
    (eventId: string) => {
      if (hasRealBackendSession(getAuthSession())) void applyToggle(eventId);
      else
        void requireAuthAction(() => applyToggle(eventId), { actionType: 'save_event', targetId: eventId });
    },
    [requireAuthAction],
  );

  return { events, toggleBookmark };
}
