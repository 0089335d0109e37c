import { trimToLowerCase } from '@/core/text/trim';
import { isOneOf } from '@/core/values/read';

import type { ManagedEvent } from './managedEvent';

type Ownership = Pick<ManagedEvent, 'isUserOwned' | 'isHostedOnly'>;

export const IMPORTED_EVENT_SOURCES = [
  'ticketmaster',
  'eventbrite',
  'serpapi',
  'sports_seed',
  'system_seed',
] as const;
const TICKET_PROVIDER = /ticketmaster|eventbrite/;

export const MANAGED_EVENT_OWNERSHIP_I18N_KEYS = {
  draft: 'create.manage.ownershipDraft',
  submitted: 'create.manage.ownershipSubmitted',
  claimed: 'create.manage.ownershipClaimed',
  created: 'create.manage.ownershipCreated',
} as const;

export function isImportedEventSource(...names: (string | undefined)[]): boolean {
  return names
    .map(trimToLowerCase)
    .some((name) => isOneOf(name, IMPORTED_EVENT_SOURCES) || TICKET_PROVIDER.test(name));
}

/** Old releases stored some records without these two fields. Such records are left out. */
export function filterUserManagedCreateEvents<Event extends Ownership>(events: readonly Event[]): Event[] {
  return events.filter(({ isUserOwned, isHostedOnly }) => isUserOwned === true || isHostedOnly === true);
}

export function resolveManagedEventOwnershipKind(
  event: Ownership & Pick<ManagedEvent, 'status' | 'eventSource' | 'eventSourceName'>,
): keyof typeof MANAGED_EVENT_OWNERSHIP_I18N_KEYS {
  if (event.status === 'draft') return 'draft';
  // A co-host didn't submit the event.
  if (event.isHostedOnly) return 'claimed';
  if (event.status === 'needs_review' || event.status === 'pending_review') return 'submitted';
  const isImported = isImportedEventSource(event.eventSource, event.eventSourceName);
  return isImported && event.isUserOwned ? 'claimed' : 'created';
}
