import { useAppTranslation } from '@i18n/useAppTranslation';

import { isCreatorMediaPlaceholderUrl } from '@/domain/media/creatorMediaStatus';
import type { StoryItem } from '@/domain/stories/storyItem';
import type { StorySocialTarget } from '@/domain/stories/storyTargets';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { REPORT_REASONS } from '@/hooks/comments/useCommentThread';
import { useModeratorButtons } from '@/hooks/pulse/useModeratorButtons';
import { useInSight } from '@/hooks/shell/useInSight';
import { useContentLikeState } from '@/hooks/social/useEngagement';
import { getPublicSceneForShare } from '@/services/stories/publicScene';
import { openCanonicalShareSheet } from '@/stores/share/useEventShareSheetStore';
import { showActionMenu } from '@/stores/shell/useActionMenuStore';
import { showToast } from '@/stores/shell/useAppToastStore';
import { reportContent } from '@/stores/social/reportContent';

export function useStoryActions(
  story: StoryItem,
  { contentType, contentId }: StorySocialTarget,
  { onRemoved, onSharingChange }: { onRemoved: () => void; onSharingChange: (isSharing: boolean) => void },
) {
  const { t } = useAppTranslation();
  const isInSight = useInSight();
  const { requireAuthAction } = useRequireAuthAction();
  const { isLiked, toggleLike } = useContentLikeState(contentType, contentId);
  const isOwn = useSessionOwnerId() === story.userId;
  // Clips with a limited audience, or still under review, have a placeholder address and can't be shared. Posts have no
  // share link.
  const canShare = contentType === 'pulse_clip' && !isCreatorMediaPlaceholderUrl(story.mediaUrl);
  const targetType = contentType === 'pulse_post' ? 'post' : story.kind === 'scene' ? 'story' : 'clip';
  const moderatorButtons = useModeratorButtons({ id: contentId, type: targetType }, onRemoved);

  async function like() {
    const isDone = await requireAuthAction(toggleLike, {
      actionType: 'like',
      targetId: contentId,
      payload: { contentType },
    });
    if (isDone === false) showToast(t('stories.likeFailed'));
  }

  async function share() {
    onSharingChange(true);
    const scene = await getPublicSceneForShare(contentId);
    onSharingChange(false);
    if (!isInSight()) return;
    if (scene) openCanonicalShareSheet(scene.entity, 'pulse');
    else showToast(t('stories.shareUnavailable'));
  }

  const sendReport = (reason: string) =>
    requireAuthAction(() => reportContent({ targetType, targetId: contentId, reason }), {
      actionType: 'report',
      targetId: contentId,
      payload: { reason, targetType },
    });

  const report = () =>
    showActionMenu(t('stories.reportTitle'), undefined, [
      ...moderatorButtons,
      ...REPORT_REASONS.map((reason) => ({
        text: t(`comments.reportReasons.${reason}`),
        onPress: () => void sendReport(reason),
      })),
      { text: t('common.cancel'), style: 'cancel' },
    ]);

  return {
    isLiked,
    like: () => void like(),
    share: canShare ? () => void share() : undefined,
    report: isOwn ? undefined : report,
  };
}
