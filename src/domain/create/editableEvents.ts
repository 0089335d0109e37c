import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';

import type { CreateCanvasMode } from './canvasModes';
import type { ManagedEvent } from './managedEvent';

/** An event that only this device has is published as a new one. */
export function canvasModeForEditingEvent({ backendEventId, status }: ManagedEvent): CreateCanvasMode {
  if (!isUuid(backendEventId)) return 'CREATE_NEW';
  return status === 'draft' ? 'EDIT_DRAFT' : 'EDIT_PUBLISHED';
}

/** Co-hosts look after guests; what the event is stays with its owner. */
export function isEditableManagedEvent({ isUserOwned, venueOwned }: ManagedEvent): boolean {
  return isUserOwned !== false || venueOwned === true;
}

/** By the id of its record, or else of its row. */
export function findManagedEventForEditor(
  events: readonly ManagedEvent[],
  id: string | null | undefined,
): ManagedEvent | undefined {
  const wanted = trimToNull(id);
  if (!wanted) return undefined;
  return (
    events.find((event) => event.id === wanted) ?? events.find((event) => event.backendEventId === wanted)
  );
}
