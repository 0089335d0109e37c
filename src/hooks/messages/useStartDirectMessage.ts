import { useRouter } from 'expo-router';
import { useEffect, useMemo } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { alertFailure } from '@/core/backend/alertFailure';
import { captureAccount } from '@/core/session/account';
import { resolveDmBlockReason } from '@/domain/messages/startRules';
import { collectFollowedUserIds } from '@/domain/social/followList';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useBlockedUserIds } from '@/hooks/profile/useBlockedUserIds';
import { useInSight } from '@/hooks/shell/useInSight';
import { useUserFollows } from '@/hooks/social/useUserFollows';
import { showAppAlert } from '@/platform/feedback/alerts';
import { canUseRealDms } from '@/services/messages/availability';
import {
  DM_UNAVAILABLE_USER_MESSAGE,
  getOrCreateDirectConversation,
} from '@/services/messages/conversations';

import { useConversations } from './useConversations';

const DM_SELF_MESSAGE = 'outcomes.dmSelf';

type StartOptions = {
  /**
   * By default, the member can write only to people whom they follow or already have a chat with. If true, the backend
   * decides.
   */
  serverEligible?: boolean;
};

export function useStartDirectMessage() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const isInSight = useInSight();
  const { requireAuthAction } = useRequireAuthAction();
  const { viewerId, conversations } = useConversations();
  const { follows, ensureHydrated } = useUserFollows();
  const followedUserIds = useMemo(() => collectFollowedUserIds(follows), [follows]);
  const blocks = useBlockedUserIds();
  const { isBlockedUser, isVerificationCurrent, isVerified } = blocks;
  const { running: startingUserId, attempt } = useSingleAttempt<string>();

  useEffect(() => {
    void ensureHydrated();
  }, [ensureHydrated]);

  const applyRules = (targetUserId: string, options: StartOptions) =>
    resolveDmBlockReason(targetUserId, { ...options, viewerId, followedUserIds, conversations });
  const explainRefusal = (targetUserId: string, options: StartOptions) =>
    isBlockedUser(targetUserId) ? 'privacy' : applyRules(targetUserId, options);

  async function openChat(targetUserId: string) {
    const account = captureAccount();
    const result = await getOrCreateDirectConversation(targetUserId);
    if (!account.isCurrent() || !isInSight()) return;
    if (result.ok) router.push({ pathname: '/thread/[id]', params: { id: result.data.id } });
    else alertFailure(t('inbox.messageUnavailableTitle'), result.error);
  }

  return {
    startingUserId,

    canMessageUser: (targetUserId: string, options: StartOptions = {}) =>
      canUseRealDms() && explainRefusal(targetUserId, options) === null,

    isVerifying: blocks.isLoading,

    /**
     * Until the list of blocked people is loaded, returns whether the member can probably write to this person. After
     * that, returns false, because `canMessageUser` has the final answer.
     */
    mayTurnOutMessageable: (targetUserId: string, options: StartOptions = {}) =>
      canUseRealDms() && !isVerified && applyRules(targetUserId, options) === null,

    async startDirectMessage(targetUserId: string, options: StartOptions = {}): Promise<void> {
      if (!isVerificationCurrent()) {
        void blocks.refresh();
        showAppAlert(t('inbox.messagesUnavailableTitle'), t('errors.couldNotLoad'));
        return;
      }
      const refusal = canUseRealDms() ? explainRefusal(targetUserId, options) : 'privacy';
      if (refusal) {
        const reason = refusal === 'self' ? DM_SELF_MESSAGE : DM_UNAVAILABLE_USER_MESSAGE;
        showAppAlert(t('inbox.messagesUnavailableTitle'), t(reason));
        return;
      }
      const sendMessage = { actionType: 'send_message', targetId: targetUserId } as const;
      await attempt(targetUserId, async () => {
        await requireAuthAction(() => openChat(targetUserId), sendMessage);
      });
    },
  };
}
