import { t } from '@i18n/i18n';

import { alertFailure } from '@/core/backend/alertFailure';
import type { ResumedHref } from '@/domain/auth/pendingAction';
import { explainSceneReplyFailure, parseSceneReplyPendingPayload } from '@/domain/messages/sceneReply';

import { useSceneReplyStore } from './useSceneReplyStore';

export async function tryReplaySceneDmReplyAction(payload: unknown): Promise<ResumedHref | null> {
  const reply = parseSceneReplyPendingPayload(payload);
  if (!reply) return null;

  const sent = await useSceneReplyStore.getState().sendReply(reply);
  if (sent.ok) return { pathname: '/thread/[id]', params: { id: sent.data.message.conversationId } };
  alertFailure(t('dm.sceneReply.unavailableTitle'), explainSceneReplyFailure(sent.error));
  return null;
}
