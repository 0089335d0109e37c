/*
 * Builds the press handler behind a chat's safety button. For a group it opens the crew screen,
 * and for any other chat it shows a menu, then a confirmation, and only then sends the report or
 * the block. Both requests end in an alert, and only a successful one is tracked. With no
 * conversation, or nobody in a chat that isn't a group, the result is undefined instead of a
 * handler.
 */
import { useRouter } from 'expo-router';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { trackUserBlocked, trackUserReported } from '@/core/analytics/events';
import { alertFailure } from '@/core/backend/alertFailure';
import type { Conversation, InboxUser } from '@/domain/messages/conversation';
import { localizeMemberName } from '@/domain/profile/displayNames';
import { useInSight } from '@/hooks/shell/useInSight';
import { showAppAlert } from '@/platform/feedback/alerts';
import { reportConversation } from '@/services/messages/conversationSafety';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { blockMember } from '@/stores/messages/blockMember';

const SURFACE = 'dm_thread';

export function useThreadSafetyMenu(conversation: Conversation | null): (() => void) | undefined {
  const { t } = useAppTranslation();
  const router = useRouter();
  const isInSight = useInSight();
  const cancel = { text: t('common.cancel'), style: 'cancel' } as const;

  async function report(conversationId: string, other: InboxUser) {
    const result = await reportConversation(conversationId, 'user_report_from_thread');
    if (!result.ok) {
      alertFailure(t('messaging.reportFailedTitle'), result.error);
      return;
    }
    trackUserReported(other.id, SURFACE);
    showAppAlert(t('messaging.reportSubmittedTitle'), t('messaging.reportSubmittedBody'));
  }

  // A successful block also leaves the chat. `isInSight` is called after the request, so it tells
  // where the member is now, not where they were when they confirmed. A failed block leaves them
  // in the chat.
  async function block(other: InboxUser) {
    const result = await blockMember(other.id);
    if (!result.ok) {
      alertFailure(t('messaging.blockFailedTitle'), result.error);
      return;
    }
    trackUserBlocked(other.id, SURFACE);
    showAppAlert(t('messaging.blockedTitle'), t('messaging.blockedBody'));
    if (isInSight()) goBackOrHome(router);
  }

  // The early returns come after the hook calls, because React needs the same hooks in the same
  // order at each render.
  if (!conversation) return undefined;
  const { id, type } = conversation;
  if (type === 'group') return () => router.push({ pathname: '/crew/[id]', params: { id } });

  // Only the first participant can be reported or blocked from here.
  const [other] = conversation.participants;
  if (!other) return undefined;

  const confirmReport = () =>
    showAppAlert(t('messaging.reportConfirmTitle'), t('messaging.reportConfirmBody'), [
      cancel,
      { text: t('messaging.report'), style: 'destructive', onPress: () => void report(id, other) },
    ]);
  const confirmBlock = () =>
    showAppAlert(
      t('messaging.blockConfirmTitle'),
      t('messaging.blockConfirmBody', { name: localizeMemberName(other.displayName, t) }),
      [cancel, { text: t('messaging.block'), style: 'destructive', onPress: () => void block(other) }],
    );

  // The test presses these buttons by their index, so a change in the order must be made there
  // too.
  return () =>
    showAppAlert(t('messaging.safetyTitle'), undefined, [
      { text: t('messaging.reportConversation'), style: 'destructive', onPress: confirmReport },
      { text: t('messaging.blockUser'), style: 'destructive', onPress: confirmBlock },
      cancel,
    ]);
}
