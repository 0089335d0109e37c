import { useEffect, useRef } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { describeFailure } from '@/core/backend/result';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { showAppAlert } from '@/platform/feedback/alerts';
import { withdrawClip } from '@/stores/media/withdrawClip';
import { showToast } from '@/stores/shell/useAppToastStore';

export function useDeleteOwnClip(
  clip: { id: string; ownerId: string | undefined } | undefined,
  onDeleted: () => void,
): (() => void) | undefined {
  const { t } = useAppTranslation();
  const viewerId = useSessionOwnerId();
  const isOpen = useRef(true);
  useEffect(() => () => void (isOpen.current = false), []);
  if (!clip?.ownerId || clip.ownerId !== viewerId) return undefined;

  async function remove(clipId: string) {
    const result = await withdrawClip(clipId);
    if (!result.ok) return showToast(describeFailure(t('stories.deleteFailed'), result.error));
    showToast(t('stories.deleted'));
    if (isOpen.current) onDeleted();
  }

  return () =>
    showAppAlert(t('stories.deleteTitle'), t('stories.deleteBody'), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('common.delete'), style: 'destructive', onPress: () => void remove(clip.id) },
    ]);
}
