import { findManagedEventForEditor, isEditableManagedEvent } from '@/domain/create/editableEvents';
import type { ManagedEvent } from '@/domain/create/managedEvent';
import { useCreateEventsStore } from '@/stores/create/useCreateEventsStore';

export type EditorObstacle = 'missing' | 'notOwner' | 'unread';

/** Reads the whole event as it is stored now, by the id of its record or row, or answers why it cannot be edited. */
export async function findEventForEditor(eventId: string): Promise<ManagedEvent | EditorObstacle> {
  const { hydrate, syncFromServer, loadDetails } = useCreateEventsStore.getState();
  const find = () => findManagedEventForEditor(useCreateEventsStore.getState().events, eventId);
  await hydrate();
  // It may have been made on another device.
  if (!find()) await syncFromServer();
  const event = find();
  if (!event) return useCreateEventsStore.getState().error ? 'unread' : 'missing';
  if (!isEditableManagedEvent(event)) return 'notOwner';
  const details = await loadDetails(event.id);
  return details.ok ? details.data : 'unread';
}
