import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendError, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { isBackendWritesEnabled } from '@/core/backend/writeSwitch';
import { isUuid } from '@/core/text/uuid';
import { REPORT_MESSAGES } from '@/domain/social/reportMessages';

export async function reportProfileUser(
  reportedUserId: string,
  reason = 'user_report_from_profile',
): Promise<BackendResult<{ queueId: string }>> {
  if (!isBackendWritesEnabled()) {
    return createBackendError('WRITES_DISABLED', 'backend_writes_disabled', {
      recoverable: false,
      userMessage: REPORT_MESSAGES.disabled,
    });
  }
  if (!isUuid(reportedUserId))
    return createBackendError('VALIDATION_ERROR', 'invalid_reported_user_id', { recoverable: false });

  const write = await beginWrite({ feature: 'profile', action: 'report', kind: 'report' });
  if (!write.ok) return write;

  const { client, account, fail } = write.data;
  const { data: queueId, error } = await withTransientRetry(() =>
    client.rpc('enqueue_profile_report', { p_reported_user_id: reportedUserId, p_reason: reason }),
  );
  if (error)
    return fail.fromDatabase(error, {
      unreachable: 'profile_report_failed',
      sourceStatus: 'fallback',
      userMessage: 'outcomes.reportNotSubmitted',
    });
  if (!isUuid(queueId)) {
    return fail.withCode('SUPABASE_ERROR', 'profile_report_queue_id_invalid', {
      sourceStatus: 'fallback',
      userMessage: REPORT_MESSAGES.unconfirmed,
    });
  }
  if (!account.isCurrent()) {
    return fail.accountChanged('profile_report_session_changed', {
      sourceStatus: 'fallback',
      userMessage: REPORT_MESSAGES.accountChanged,
    });
  }
  return createBackendSuccess({ queueId });
}
