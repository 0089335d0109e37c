import { announceRefusal } from '@/core/backend/failures';
import type { BackendResult } from '@/core/backend/result';
import { isOneOf } from '@/core/values/read';

/**
 * If the member may no longer read a part of the room, the whole room may be closed to them. Triggers a check of that
 * at once.
 */
export function noticeClosedPart<T>(result: BackendResult<T>): BackendResult<T> {
  if (!result.ok && isOneOf(result.error.code, ['NOT_FOUND', 'RLS_DENIED'])) announceRefusal();
  return result;
}
