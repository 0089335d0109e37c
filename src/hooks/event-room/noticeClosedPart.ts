import { announceRefusal } from '@/core/backend/failures';
import type { BackendResult } from '@/core/backend/result';
import { isOneOf } from '@/core/values/read';

/** Where a part of a room has closed to its reader, so may the room have, which is then asked about at once. */
export function noticeClosedPart<T>(result: BackendResult<T>): BackendResult<T> {
  if (!result.ok && isOneOf(result.error.code, ['NOT_FOUND', 'RLS_DENIED'])) announceRefusal();
  return result;
}
