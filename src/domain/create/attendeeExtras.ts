import { trimToUndefined } from '@/core/text/trim';
import { readArray, readRecord, readStringList } from '@/core/values/read';

import { type GuestTextExtras, TEXT_EXTRAS } from './textExtras';

export type CreateEventAttendeeExtras = GuestTextExtras & { coHostNames?: string[] };

export function readCreateEventAttendeeExtras(sourcePayload: unknown): CreateEventAttendeeExtras {
  const payload = readRecord(sourcePayload);
  const extras: CreateEventAttendeeExtras = {};
  for (const { guestKey, payloadKey } of TEXT_EXTRAS) {
    const text = trimToUndefined(payload[payloadKey]);
    if (text) extras[guestKey] = text;
  }

  const coHostNames = readStringList(
    readArray(payload.coHostPeople).map((person) => readRecord(person).displayName),
  );
  if (coHostNames.length > 0) extras.coHostNames = coHostNames;
  return extras;
}
