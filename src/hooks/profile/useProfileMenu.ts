import { useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { trackUserBlocked, trackUserReported } from '@/core/analytics/events';
import { raceTimeout } from '@/core/async/timeout';
import { alertFailure } from '@/core/backend/alertFailure';
import { SECOND_MS } from '@/core/time/durations';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { showAppAlert } from '@/platform/feedback/alerts';
import { safeImpactHaptic } from '@/platform/feedback/haptics';
import { checkIsMuted, muteUser, unmuteUser } from '@/services/messages/conversationSafety';
import { reportProfileUser } from '@/services/profile/reportProfile';
import { emitProfileMuteChanged } from '@/services/social/profileEvents';
import { blockMember } from '@/stores/messages/blockMember';
import { showActionMenu } from '@/stores/shell/useActionMenuStore';
import { showToast } from '@/stores/shell/useAppToastStore';
import { updateProfileShadow } from '@/stores/social/profileShadow';

const SURFACE = 'profile';

interface ProfileMenuOptions {
  userId: string;
  name: string;
  /** Without this, the profile can't be shared. */
  onShare?: () => void;
}

export function useProfileMenu({ userId, name, onShare }: ProfileMenuOptions) {
  const { t } = useAppTranslation();
  const isMember = useConfirmedMemberId() !== null;
  const [isOpening, setOpening] = useState(false);
  const cancel = { text: t('common.cancel'), style: 'cancel' } as const;

  async function setMuted(isMuted: boolean) {
    const result = await (isMuted ? muteUser(userId) : unmuteUser(userId));
    if (!result.ok) {
      alertFailure(t('profile.menu.muteFailed'), result.error);
      return;
    }
    updateProfileShadow(userId, { isMuted });
    emitProfileMuteChanged();
    showToast(t(isMuted ? 'profile.menu.muted' : 'profile.menu.unmuted', { name }));
  }

  async function report() {
    const result = await reportProfileUser(userId);
    if (!result.ok) {
      alertFailure(t('messaging.reportFailedTitle'), result.error);
      return;
    }
    trackUserReported(userId, SURFACE);
    showAppAlert(t('messaging.reportSubmittedTitle'), t('profile.menu.reportBody', { name }));
  }

  async function block() {
    const result = await blockMember(userId);
    if (!result.ok) {
      alertFailure(t('messaging.blockFailedTitle'), result.error);
      return;
    }
    trackUserBlocked(userId, SURFACE);
    showAppAlert(t('messaging.blockedTitle'), t('messaging.blockedBody'));
  }

  const confirmReport = () =>
    showAppAlert(t('profile.menu.reportTitle', { name }), t('profile.menu.reportBody', { name }), [
      cancel,
      { text: t('profile.menu.report'), style: 'destructive', onPress: () => void report() },
    ]);
  const confirmBlock = () =>
    showAppAlert(t('messaging.blockConfirmTitle'), t('messaging.blockConfirmBody', { name }), [
      cancel,
      { text: t('messaging.block'), style: 'destructive', onPress: () => void block() },
    ]);

  async function openMenu() {
    if (isOpening) return;
    safeImpactHaptic('light');
    setOpening(true);
    // Wait only briefly for the mute state, so that sharing, reporting and blocking stay available.
    const isMuted = isMember ? await raceTimeout(checkIsMuted(userId), SECOND_MS, () => null) : null;
    setOpening(false);
    const memberChoices = [
      // Offer both mute and unmute if the state is unknown.
      ...[true, false]
        .filter((choice) => choice !== isMuted)
        .map((choice) => ({
          text: t(choice ? 'profile.menu.mute' : 'profile.menu.unmute'),
          onPress: () => void setMuted(choice),
        })),
      { text: t('profile.menu.report'), style: 'destructive', onPress: confirmReport },
      { text: t('messaging.block'), style: 'destructive', onPress: confirmBlock },
    ] as const;
    showActionMenu(t('profile.menu.title', { name }), undefined, [
      ...(onShare ? [{ text: t('profile.menu.share'), onPress: onShare }] : []),
      ...(isMember ? memberChoices : []),
      cancel,
    ]);
  }

  return { openMenu, isOpening };
}
