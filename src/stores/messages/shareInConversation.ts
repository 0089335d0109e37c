import type { BackendResult } from '@/core/backend/result';
import type { DmMessage } from '@/domain/messages/dmMessage';
import {
  sendEventShareMessage,
  sendPulseClipShareMessage,
  type SharedClip,
  type SharedEvent,
} from '@/services/messages/sendMessage';

import { useThreadStore } from './useThreadStore';

export async function shareInConversation(
  conversationId: string,
  item: SharedEvent | SharedClip,
  clientMutationId: string,
): Promise<BackendResult<DmMessage>> {
  const result = await ('clipId' in item
    ? sendPulseClipShareMessage(conversationId, item, clientMutationId)
    : sendEventShareMessage(conversationId, item, clientMutationId));
  if (result.ok) useThreadStore.getState().receiveNews(conversationId, { message: result.data });
  return result;
}
