import {
  isMissingTableError,
  isTooManyRequestsError,
  isUniqueViolation,
} from '@/core/backend/databaseErrors';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { REPORT_MESSAGES } from '@/domain/social/reportMessages';
import { beginSocialWrite } from '@/services/social/writeChecks';

export type ReportReceipt = { reportId?: string | null; alreadyReported?: boolean };

export const reportContentComment = neverThrowing(
  {
    feature: 'comment',
    message: 'comment_report_request_failed',
    code: 'NETWORK_ERROR',
    userMessage: 'outcomes.reportNotConfirmed',
  },
  async (report: {
    commentId: string;
    reason: string;
    notes?: string;
  }): Promise<BackendResult<ReportReceipt>> => {
    const write = await beginSocialWrite({ feature: 'comment', action: 'report' }, REPORT_MESSAGES.disabled);
    if (!write.ok) return write;

    const { client, userId, account, fail } = write.data;
    const reason = report.reason.trim();
    if (!isUuid(report.commentId))
      return fail.invalid('comment_report_invalid', { userMessage: 'outcomes.commentNotReported' });
    if (!reason)
      return fail.invalid('comment_report_reason_required', {
        userMessage: REPORT_MESSAGES.reasonRequired,
      });

    const { data, error } = await client
      .from('content_comment_reports')
      .insert({ comment_id: report.commentId, reporter_id: userId, reason, notes: trimToNull(report.notes) })
      .select('id')
      .single();
    if (!account.isCurrent()) {
      return fail.accountChanged('comment_report_session_changed', {
        userMessage: REPORT_MESSAGES.accountChanged,
      });
    }
    if (!error) {
      return isUuid(data.id)
        ? createBackendSuccess({ reportId: data.id })
        : fail.withCode('SUPABASE_ERROR', 'comment_report_receipt_invalid', {
            userMessage: REPORT_MESSAGES.unconfirmed,
          });
    }
    if (isUniqueViolation(error)) return createBackendSuccess({ alreadyReported: true });
    if (isTooManyRequestsError(error)) {
      return fail.withCode('RATE_LIMITED', 'comment_report_rate_limited', {
        cause: error,
        userMessage: REPORT_MESSAGES.tooFast,
      });
    }
    if (isMissingTableError(error)) {
      return fail.withCode('FEATURE_UNAVAILABLE', 'comment_reports_table_missing', {
        cause: error,
        recoverable: false,
        userMessage: 'outcomes.commentReportsUnavailable',
      });
    }
    return fail.fromDatabase(error, { userMessage: 'outcomes.commentReportFailed' });
  },
);
