import { announceRefusal } from '@/core/backend/failures';
import type { BackendResult } from '@/core/backend/result';
import { isOneOf } from '@/core/values/read';

/**
 * Checks at once whether the whole room is closed to the member, if the backend has refused them a part of the room.
 */
export function recheckRoomOnRefusal<T>(result: BackendResult<T>): BackendResult<T> {
  if (!result.ok && isOneOf(result.error.code, ['NOT_FOUND', 'RLS_DENIED'])) announceRefusal();
  return result;
}
