import { trimToUndefined } from '@/core/text/trim';
import { readArray, readRecord, readStringList } from '@/core/values/read';

/** What a host added to an event for its guests to read. Each is present only when set. */
export interface CreateEventAttendeeExtras {
  capacity?: string;
  cost?: string;
  rsvpDeadline?: string;
  playlist?: string;
  eventLink?: string;
  dressCode?: string;
  coHostNames?: string[];
}

const PAYLOAD_KEYS = [
  ['capacity', 'eventCapacity'],
  ['cost', 'eventCost'],
  ['rsvpDeadline', 'rsvpDeadline'],
  ['playlist', 'playlist'],
  ['eventLink', 'eventLink'],
  ['dressCode', 'dressCode'],
] as const;

export function readCreateEventAttendeeExtras(sourcePayload: unknown): CreateEventAttendeeExtras {
  const payload = readRecord(sourcePayload);
  const extras: CreateEventAttendeeExtras = {};
  for (const [field, key] of PAYLOAD_KEYS) {
    const text = trimToUndefined(payload[key]);
    if (text) extras[field] = text;
  }

  const coHostNames = readStringList(
    readArray(payload.coHostPeople).map((person) => readRecord(person).displayName),
  );
  if (coHostNames.length > 0) extras.coHostNames = coHostNames;
  return extras;
}
