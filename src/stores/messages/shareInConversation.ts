import type { BackendResult } from '@/core/backend/result';
import type { DmMessage } from '@/domain/messages/dmMessage';
import {
  sendEventShareMessage,
  sendPulseClipShareMessage,
  type SharedClip,
  type SharedEvent,
} from '@/services/messages/sendMessage';

import { useThreadStore } from './useThreadStore';

/**
 * Shares an event or clip in a chat, and shows the message once the backend has stored it. Retrying with the same
 * mutation id is safe.
 */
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
