import type { BackendErrorCode, BackendResult } from './result';

/** Whether a screen may keep its optimistic change on the device although the write failed. */
export function isOptimisticFriendlyBackendError(
  result: BackendResult<unknown>,
  { allowLocalFallback }: { allowLocalFallback: boolean },
): boolean {
  if (!allowLocalFallback || result.ok) return false;
  const { code } = result.error;
  if (code === 'WRITES_DISABLED') return true;
  return (
    result.sourceStatus === 'fallback' && (code === 'VALIDATION_ERROR' || code === 'AUTH_SESSION_MISSING')
  );
}

export function optimisticFriendlyAlertTitle(code: BackendErrorCode, kind: 'rsvp' | 'checkin'): string {
  if (code === 'AUTH_SESSION_MISSING' || code === 'RLS_DENIED') {
    return kind === 'rsvp' ? 'RSVP on this device' : 'Checked in on this device';
  }
  return kind === 'rsvp' ? 'RSVP saved on device' : 'Checked in on device';
}
