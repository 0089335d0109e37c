import { BRAND_CREATOR_HOST_NAME } from '@i18n/copy/brand';

import { trimToEmpty, trimToUndefined } from '@/core/text/trim';
import { deviceTime } from '@/core/time/clock';
import { nowIso } from '@/core/time/instants';

import type { CreateDraft } from './createDraft';
import { pickCreateExtras } from './createExtras';
import type { ManagedEvent } from './managedEvent';
import { eventScheduleUtcFields } from './watchEventPayload';

export function managedFieldsFromDraft(draft: CreateDraft) {
  const { startsAt, endsAt, timeZone } = eventScheduleUtcFields(draft);
  return {
    ...pickCreateExtras(draft),
    title: draft.title.trim(),
    description: draft.description,
    category: draft.category ?? 'community',
    vibeTags: draft.vibeTags,
    imageUrl: draft.mediaUrl.trim(),
    mediaType: draft.mediaType,
    venueName: draft.venueName.trim(),
    watchPlaceId: draft.watchPlaceId,
    city: draft.city.trim(),
    cityKey: draft.cityKey,
    neighborhood: trimToUndefined(draft.neighborhood),
    matchId: draft.matchId,
    worldCupCreateActionId: draft.worldCupCreateActionId,
    worldCupTeamCode: draft.worldCupTeamCode,
    explicitWorldCupContext: draft.explicitWorldCupContext,
    startTime: startsAt ?? nowIso(),
    endTime: endsAt ?? undefined,
    timeZone,
    visibility: draft.visibility,
  } satisfies Partial<ManagedEvent>;
}

export function toManagedEvent(
  draft: CreateDraft,
  outcome: Pick<ManagedEvent, 'status' | 'approved' | 'backendEventId'>,
): ManagedEvent {
  return {
    ...managedFieldsFromDraft(draft),
    ...outcome,
    id: `create_event_${deviceTime()}`,
    creatorName: 'You',
    hostName: BRAND_CREATOR_HOST_NAME,
    isUserOwned: true,
    isHostedOnly: false,
    rsvpCount: 0,
    hereNowCount: 0,
    viewCount: 0,
    activityCount: 0,
  };
}

/**
 * Updates the app's events with summaries from the backend. A summary doesn't clear details that were loaded before. An
 * event keeps the id that it has in the app, because screens already use it.
 */
export function mergeManagedCreateEventBatches(
  held: readonly ManagedEvent[],
  listed: readonly ManagedEvent[],
): ManagedEvent[] {
  const known = new Map(held.map((event) => [event.backendEventId, event]));
  return [
    ...held.filter((event) => !event.backendEventId && event.status !== 'hidden'),
    ...listed.map((event) => {
      const before = known.get(event.backendEventId);
      if (!before) return event;
      return {
        ...before,
        ...event,
        id: before.id,
        imageUrl: trimToEmpty(event.imageUrl) || before.imageUrl,
        vibeTags: event.vibeTags.length > 0 ? event.vibeTags : before.vibeTags,
        detailsLoaded: before.detailsLoaded,
      };
    }),
  ];
}
