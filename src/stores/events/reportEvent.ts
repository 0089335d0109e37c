import { t } from '@i18n/i18n';

import { alertFailure } from '@/core/backend/alertFailure';
import { showAppAlert } from '@/platform/feedback/alerts';
import { submitReport } from '@/services/social/submitReport';

export async function reportEvent(eventId: string, reason: string): Promise<void> {
  const result = await submitReport({ targetType: 'event', targetId: eventId, reason });
  if (!result.ok) return alertFailure(t('eventDetail.report.failedTitle'), result.error);
  const outcome = result.data.alreadyReported ? 'alreadySubmitted' : 'submitted';
  showAppAlert(t(`eventDetail.report.${outcome}Title`), t(`eventDetail.report.${outcome}Body`));
}
