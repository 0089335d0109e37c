import {
  isNetworkError,
  isPermissionError,
  isTooManyRequestsError,
  isUniqueViolation,
  readErrorCode,
} from '@/core/backend/databaseErrors';
import { type BackendResult, createBackendError, createBackendSuccess } from '@/core/backend/result';
import { clipText } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { mapPulseReportReason } from '@/domain/pulse/reportReasons';
import { REPORT_MESSAGES } from '@/domain/social/reportMessages';
import { captureMemberScope } from '@/services/events/memberScope';

import { beginPulseWrite } from '../pulseWrite';

export type PulseReport = {
  contentId: string;
  contentType: 'event' | 'post' | 'clip' | 'story' | 'activity';
  reason: string;
  details?: string | null;
};

const DETAILS_MAX_LENGTH = 1000;

/** Log only the type of error, and nothing about the reported content. */
const toLogData = (redactedCode: string, error: unknown) => ({
  redactedCode,
  databaseCode: readErrorCode(error),
});

export async function reportPulseContent({
  contentId,
  contentType,
  reason,
  details,
}: PulseReport): Promise<BackendResult<{ reportId: string | null; alreadyReported: boolean }>> {
  if (!isUuid(contentId)) {
    return createBackendError('VALIDATION_ERROR', 'content_id_not_backend_uuid', {
      sourceStatus: 'fallback',
      recoverable: false,
      userMessage: 'outcomes.pulseReportsAreOnlyAvailableForPublished',
    });
  }
  const write = await beginPulseWrite('report', REPORT_MESSAGES.disabled, 'report');
  if (!write.ok) return write;

  const { client, userId, fail } = write.data;
  const isCurrent = captureMemberScope(userId);
  const unconfirmed = (message: string) =>
    fail.accountChanged(message, {
      sourceStatus: 'fallback',
      userMessage: REPORT_MESSAGES.accountChanged,
    });
  if (!isCurrent()) return unconfirmed('report_session_changed_before_write');

  const { data, error } = await client
    .from('pulse_reports')
    .insert({
      reporter_user_id: userId,
      content_id: contentId,
      content_type: contentType,
      event_id: contentType === 'event' ? contentId : null,
      reason: mapPulseReportReason(reason),
      details: details ? clipText(details, DETAILS_MAX_LENGTH) : null,
    })
    .select('id')
    .single();

  if (!isCurrent()) return unconfirmed('report_session_changed_after_write');
  if (!error) return createBackendSuccess({ reportId: data.id, alreadyReported: false });
  if (isUniqueViolation(error)) return createBackendSuccess({ reportId: null, alreadyReported: true });
  if (isTooManyRequestsError(error)) {
    return fail.withCode('RATE_LIMITED', 'report_write_rate_limited', {
      sourceStatus: 'backend',
      userMessage: REPORT_MESSAGES.tooFast,
      logData: toLogData('REPORT_RATE_LIMITED', error),
    });
  }
  const refusalCode = isPermissionError(error) ? 'REPORT_GRANT_OR_RLS' : 'REPORT_WRITE_FAILED';
  const isUnanswered = isNetworkError(error);
  return fail.fromDatabase(error, {
    message: isUnanswered ? 'report_write_failed' : 'report_write_denied',
    sourceStatus: 'fallback',
    recoverable: true,
    logData: toLogData(isUnanswered ? 'REPORT_NETWORK' : refusalCode, error),
  });
}
