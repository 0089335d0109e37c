import { useEffect, useRef } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import type { StoryItem } from '@/domain/stories/storyItem';
import type { StorySocialTarget } from '@/domain/stories/storyTargets';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { showAppAlert } from '@/platform/feedback/alerts';
import { withdrawClip } from '@/stores/media/withdrawClip';
import { showToast } from '@/stores/shell/useAppToastStore';

/** Asks before it deletes a scene or highlight. Nothing to call for another's, and for a broadcast. */
export function useDeleteOwnScene(
  story: StoryItem,
  target: StorySocialTarget | null,
  onDeleted: () => void,
): (() => void) | undefined {
  const { t } = useAppTranslation();
  const isOwn = useSessionOwnerId() === story.userId;
  const isOpen = useRef(true);
  useEffect(() => () => void (isOpen.current = false), []);
  if (!isOwn || story.isLive || target?.contentType !== 'pulse_clip') return undefined;

  async function remove(clipId: string) {
    const isGone = await withdrawClip(clipId);
    showToast(t(isGone ? 'stories.deleted' : 'stories.deleteFailed'));
    if (isGone && isOpen.current) onDeleted();
  }

  return () =>
    showAppAlert(t('stories.deleteTitle'), t('stories.deleteBody'), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('common.delete'), style: 'destructive', onPress: () => void remove(target.contentId) },
    ]);
}
