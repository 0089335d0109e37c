/*
 * Picks the managed events that can be promoted and turns them into items for the promotion form.
 * The list function filters by eligibility first and then maps. Both steps resolve the id in the
 * same way, so an event that passes the filter also gets an item. Mapping a single event checks
 * its id but not its eligibility.
 */
import { t } from '@i18n/i18n';

import { clipText, trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { currentDate } from '@/core/time/clock';
import { HOUR_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { isOneOf } from '@/core/values/read';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';

import type { ManagedEvent } from './managedEvent';
import type { PromotableItem } from './promotableItem';

const PROMOTABLE_STATUSES = ['published', 'scheduled', 'starting_soon', 'active', 'live', 'happening'];
/** The assumed length of an event that has no end time. */
const OPEN_END_MS = 6 * HOUR_MS;
const LABEL_LENGTH = 72;

/** Null for an event that exists only on this device. */
export function resolvePromotableEventId({ id, backendEventId }: ManagedEvent): string | null {
  // A blank backendEventId falls back to the event's own id. One that has text but isn't a UUID
  // doesn't fall back, and the result is null.
  const promotableId = trimToNull(backendEventId) ?? trimToNull(id);
  return isUuid(promotableId) ? promotableId : null;
}

/**
 * A start time is required even if the event has an end time. A missing approved or isFull value
 * doesn't exclude the event; approved has to be false, or isFull true.
 */
export function isEligibleManagedEventForPromotion(event: ManagedEvent, now = currentDate()): boolean {
  const start = parseInstant(event.startTime);
  if (start === null || resolvePromotableEventId(event) === null) return false;
  // An event that started at 14:01 without an end time counts as running until 20:01. One that
  // ends exactly now is still eligible.
  const end = parseInstant(event.endTime) ?? start + OPEN_END_MS;
  return (
    event.visibility === 'public' &&
    event.approved !== false &&
    event.isFull !== true &&
    isOneOf(event.status, PROMOTABLE_STATUSES) &&
    end >= now.getTime()
  );
}

export function truncatePromotionLabel(text: string, limit = LABEL_LENGTH): string {
  const label = text.trim();
  // The limit includes the ellipsis: a label of 100 characters is clipped to 71, plus "…", which
  // makes 72.
  return label.length <= limit ? label : `${clipText(label, limit - 1)}…`;
}

export function mapManagedEventToPromotableItem(event: ManagedEvent): PromotableItem | null {
  const id = resolvePromotableEventId(event);
  if (!id) return null;
  const { title, city, venueName, cityKey, startTime, category, matchId } = event;
  return {
    id,
    contentType: 'event',
    title: truncatePromotionLabel(title || t('create.organizerStudio.untitled')),
    subtitle: `${localizeStoredCityName(city, cityKey)} · ${venueName}`,
    cityKey: trimToNull(cityKey),
    createdAt: startTime,
    isWorldCupRelated:
      category === 'watch_party' || category.includes('world_cup') || trimToNull(matchId) !== null,
  };
}

export function mapManagedEventsToPromotableItems(events: readonly ManagedEvent[]): PromotableItem[] {
  // The arrow function matters: passed directly, the filter's index argument would arrive as
  // "now".
  return events
    .filter((event) => isEligibleManagedEventForPromotion(event))
    .flatMap((event) => mapManagedEventToPromotableItem(event) ?? []);
}
