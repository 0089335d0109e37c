import { useAppTranslation } from '@i18n/useAppTranslation';

import { isStaffRole } from '@/domain/auth/staffRole';
import { useAccountPersona } from '@/hooks/auth/useAccountPersona';
import { useInSight } from '@/hooks/shell/useInSight';
import type { AlertButton } from '@/platform/feedback/alertQueue';
import { showAppAlert } from '@/platform/feedback/alerts';
import { type ModeratedContent, removeAsModerator } from '@/stores/pulse/removeAsModerator';
import { showToast } from '@/stores/shell/useAppToastStore';

export function useModeratorButtons(content: ModeratedContent, onRemoved: () => void): AlertButton[] {
  const { t } = useAppTranslation();
  const isInSight = useInSight();
  const { profileOpsRole } = useAccountPersona();
  if (!isStaffRole(profileOpsRole)) return [];

  async function remove() {
    const result = await removeAsModerator(content);
    showToast(result.ok ? t('stories.deleted') : result.error.userMessage);
    if (result.ok && isInSight()) onRemoved();
  }

  const confirm = () =>
    showAppAlert(t('pulse.moderation.removeTitle'), t('stories.deleteBody'), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('common.delete'), style: 'destructive', onPress: () => void remove() },
    ]);
  return [{ text: t('pulse.moderation.remove'), style: 'destructive', onPress: confirm }];
}
