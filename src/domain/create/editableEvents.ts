import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';

import type { CreateCanvasMode } from './canvasModes';
import type { ManagedEvent } from './managedEvent';

/** An event that exists only on this device is published as a new one. */
export function canvasModeForEditingEvent({ backendEventId, status }: ManagedEvent): CreateCanvasMode {
  if (!isUuid(backendEventId)) return 'CREATE_NEW';
  return status === 'draft' ? 'EDIT_DRAFT' : 'EDIT_PUBLISHED';
}

/** Co-hosts can't open the event in the editor. They use the host studio instead. */
export function isEditableManagedEvent({ isUserOwned, venueOwned }: ManagedEvent): boolean {
  return isUserOwned !== false || venueOwned === true;
}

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
