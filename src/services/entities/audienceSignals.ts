import { getSupabaseSafe } from '@/core/backend/client';
import { isUuid } from '@/core/text/uuid';

// These functions don't wait for a response. The backend decides how often one person counts.

const ignore = () => undefined;

export function recordEventView(eventId: string): void {
  if (isUuid(eventId))
    getSupabaseSafe()?.rpc('record_event_view', { p_event_id: eventId }).then(ignore, ignore);
}

export function recordEventTicketClick(eventId: string): void {
  if (eventId)
    getSupabaseSafe()?.rpc('record_event_ticket_click', { p_event_id: eventId }).then(ignore, ignore);
}

export function recordEntityProfileView(entityId: string): void {
  if (isUuid(entityId))
    getSupabaseSafe()?.rpc('record_entity_profile_view', { p_entity_id: entityId }).then(ignore, ignore);
}

export function recordPromoterUpdateView(updateId: string): void {
  if (isUuid(updateId))
    getSupabaseSafe()?.rpc('record_promoter_update_view', { p_update_id: updateId }).then(ignore, ignore);
}
