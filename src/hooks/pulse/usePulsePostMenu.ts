import { useAppTranslation } from '@i18n/useAppTranslation';

import { describeFailure } from '@/core/backend/result';
import type { PulsePost } from '@/domain/pulse/pulsePost';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { REPORT_REASONS } from '@/hooks/comments/useCommentThread';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useInSight } from '@/hooks/shell/useInSight';
import { showAppAlert } from '@/platform/feedback/alerts';
import { withdrawPost } from '@/stores/pulse/withdrawPost';
import { showActionMenu } from '@/stores/shell/useActionMenuStore';
import { showToast } from '@/stores/shell/useAppToastStore';
import { reportContent } from '@/stores/social/reportContent';

import { useModeratorButtons } from './useModeratorButtons';

export function usePulsePostMenu({ id, creatorId }: PulsePost, onDeleted: () => void) {
  const { t } = useAppTranslation();
  const isInSight = useInSight();
  const { running, attempt } = useSingleAttempt<'post'>();
  const isOwn = useSessionOwnerId() === creatorId;
  const moderatorButtons = useModeratorButtons({ id, type: 'post' }, onDeleted);

  async function remove() {
    const result = await withdrawPost(id);
    if (!result.ok) return showToast(describeFailure(t('stories.deleteFailed'), result.error));
    showToast(t('stories.deleted'));
    if (isInSight()) onDeleted();
  }

  const confirmDelete = () =>
    showAppAlert(t('pulse.postDetail.deleteTitle'), t('stories.deleteBody'), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('common.delete'), style: 'destructive', onPress: () => void attempt('post', remove) },
    ]);

  const askForReason = () =>
    showActionMenu(t('pulse.postDetail.reportTitle'), undefined, [
      ...moderatorButtons,
      ...REPORT_REASONS.map((reason) => ({
        text: t(`comments.reportReasons.${reason}`),
        onPress: () =>
          void attempt('post', () => reportContent({ targetType: 'post', targetId: id, reason })),
      })),
      { text: t('common.cancel'), style: 'cancel' },
    ]);

  const busy = running !== null;
  return isOwn
    ? ({ icon: 'trash-outline', label: t('pulse.postDetail.delete'), onPress: confirmDelete, busy } as const)
    : ({ icon: 'flag-outline', label: t('pulse.postDetail.report'), onPress: askForReason, busy } as const);
}
