import { t } from '@i18n/i18n';

import { showAppAlert } from '@/platform/feedback/alerts';
import { submitReport } from '@/services/social/submitReport';

/** Sends a report, and says what became of it. */
export async function reportEvent(eventId: string, reason: string): Promise<void> {
  const result = await submitReport({ targetType: 'event', targetId: eventId, reason }).catch(() => null);
  if (!result?.ok)
    return showAppAlert(t('eventDetail.report.failedTitle'), t('eventDetail.report.failedBody'));
  const outcome = result.data.alreadyReported ? 'alreadySubmitted' : 'submitted';
  showAppAlert(t(`eventDetail.report.${outcome}Title`), t(`eventDetail.report.${outcome}Body`));
}
