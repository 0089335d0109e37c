import { t } from '@i18n/i18n';
import type { TranslationKey } from '@i18n/translationKey';

import { type ReportRequest, submitReport } from '@/services/social/submitReport';
import { showToast } from '@/stores/shell/useAppToastStore';

const ALREADY_REPORTED: Partial<Record<ReportRequest['targetType'], TranslationKey>> = {
  comment: 'comments.alreadyReported',
  post: 'pulse.postDetail.alreadyReported',
};

export async function reportContent(request: ReportRequest): Promise<void> {
  const result = await submitReport(request);
  if (!result.ok) return showToast(result.error.userMessage);
  const alreadyReported = result.data.alreadyReported && ALREADY_REPORTED[request.targetType];
  showToast(t(alreadyReported || 'comments.reported'));
}
