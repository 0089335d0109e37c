import { findManagedEventForEditor, isEditableManagedEvent } from '@/domain/create/editableEvents';
import type { ManagedEvent } from '@/domain/create/managedEvent';
import { useCreateEventsStore } from '@/stores/create/useCreateEventsStore';

export type EditorObstacle = 'missing' | 'notOwner' | 'unread';

/** `eventId` is the event's id on this device or in the backend. */
export async function findEventForEditor(eventId: string): Promise<ManagedEvent | EditorObstacle> {
  const { hydrate, syncFromServer, loadDetails } = useCreateEventsStore.getState();
  const find = () => findManagedEventForEditor(useCreateEventsStore.getState().events, eventId);
  await hydrate();
  // The event may have been created on another device.
  if (!find()) await syncFromServer();
  const event = find();
  if (!event) return useCreateEventsStore.getState().error ? 'unread' : 'missing';
  if (!isEditableManagedEvent(event)) return 'notOwner';
  const details = await loadDetails(event.id);
  return details.ok ? details.data : 'unread';
}
