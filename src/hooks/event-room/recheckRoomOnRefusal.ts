import { announceRefusal } from '@/core/backend/failures';
import type { BackendResult } from '@/core/backend/result';
import { isOneOf } from '@/core/values/read';

/** If a part of the room is refused, the member may have lost access to the whole room. */
export function recheckRoomOnRefusal<T>(result: BackendResult<T>): BackendResult<T> {
  if (!result.ok && isOneOf(result.error.code, ['NOT_FOUND', 'RLS_DENIED'])) announceRefusal();
  return result;
}
