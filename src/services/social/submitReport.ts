import { createFailures } from '@/core/backend/failures';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { REPORT_MESSAGES } from '@/domain/social/reportMessages';
import { reportContentComment, type ReportReceipt } from '@/services/comments/commentReports';
import { reportProfileUser } from '@/services/profile/reportProfile';
import { type PulseReport, reportPulseContent } from '@/services/pulse/content/contentReports';

export type ReportRequest = {
  targetType: 'comment' | 'profile' | PulseReport['contentType'];
  targetId: string;
  reason: string;
  notes?: string;
};

async function reportProfile({
  targetId,
  reason,
  notes,
}: ReportRequest): Promise<BackendResult<ReportReceipt>> {
  const fail = createFailures({ feature: 'report', action: 'reportProfile' });
  if (notes?.trim()) {
    return fail.withCode('FEATURE_UNAVAILABLE', 'profile_report_notes_not_supported', {
      userMessage: 'outcomes.reportWithoutNotes',
    });
  }
  if (!reason.trim())
    return fail.invalid('profile_report_reason_required', {
      userMessage: REPORT_MESSAGES.reasonRequired,
    });

  const result = await reportProfileUser(targetId, reason.trim());
  return result.ok ? createBackendSuccess({ reportId: result.data.queueId }, result.sourceStatus) : result;
}

export function submitReport(request: ReportRequest): Promise<BackendResult<ReportReceipt>> {
  const { targetType, targetId, reason, notes } = request;
  if (targetType === 'comment') return reportContentComment({ commentId: targetId, reason, notes });
  if (targetType === 'profile') return reportProfile(request);
  return reportPulseContent({ contentType: targetType, contentId: targetId, reason, details: notes });
}
