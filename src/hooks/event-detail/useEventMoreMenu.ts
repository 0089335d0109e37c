import { t } from '@i18n/i18n';

import type { EventDetail } from '@/domain/event-detail/eventDetail';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { showAppAlert } from '@/platform/feedback/alerts';
import { reportEvent } from '@/stores/events/reportEvent';
import { showActionMenu } from '@/stores/shell/useActionMenuStore';

import type { EventSharing } from './useEventSharing';

const REPORT_REASONS = [
  ['spam', 'spam_or_scam'],
  ['safety', 'safety'],
  ['childSafety', 'child_safety'],
  ['incorrect', 'incorrect_info'],
] as const;

const cancelButton = () => ({ text: t('common.cancel'), style: 'cancel' as const });

/**
 * This feedback isn't sent to anyone. So the message after it doesn't say that something was sent, and suggests
 * reporting the event instead.
 */
function askForFeedback(): void {
  const thank = (message: string) => () => showAppAlert(t('eventDetail.feedback.thanksTitle'), message);
  showAppAlert(t('eventDetail.feedback.title'), t('eventDetail.feedback.body'), [
    {
      text: t('eventDetail.feedback.suggestEdit'),
      onPress: thank(t('eventDetail.feedback.suggestionRecorded')),
    },
    {
      text: t('eventDetail.feedback.somethingElse'),
      onPress: thank(t('eventDetail.feedback.feedbackRecorded')),
    },
    cancelButton(),
  ]);
}

export function useEventMoreMenu(
  { eventId, isHosting }: Pick<EventDetail, 'eventId' | 'isHosting'>,
  { onShare, onCopyLink }: EventSharing,
) {
  const { requireAuthAction } = useRequireAuthAction();
  const { running, attempt } = useSingleAttempt<'report'>();

  const submitEventReport = (reason: string) => attempt('report', () => reportEvent(eventId, reason));

  function askForReportReason() {
    if (running) return;
    const reasons = REPORT_REASONS.map(([label, reason]) => ({
      text: t(`eventDetail.report.${label}`),
      onPress: () =>
        void requireAuthAction(() => submitEventReport(reason), {
          actionType: 'report',
          targetId: eventId,
          payload: { reason },
        }),
    }));
    showActionMenu(t('eventDetail.report.title'), t('eventDetail.report.body'), [...reasons, cancelButton()]);
  }

  return () =>
    showActionMenu(t('eventDetail.more.title'), undefined, [
      ...(onShare ? [{ text: t('eventDetail.more.share'), onPress: onShare }] : []),
      ...(onCopyLink ? [{ text: t('eventDetail.more.copyLink'), onPress: onCopyLink }] : []),
      ...(isHosting
        ? []
        : [
            {
              text: t('eventDetail.more.report'),
              style: 'destructive' as const,
              onPress: askForReportReason,
            },
          ]),
      { text: t('eventDetail.more.feedback'), onPress: askForFeedback },
      cancelButton(),
    ]);
}
