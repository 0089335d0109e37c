import { translateKnownCopy } from '@i18n/knownCopy';
import type { Translate } from '@i18n/translationKey';

import { firstNonBlank, trimToEmpty, trimToNull, trimToUndefined } from '@/core/text/trim';
import { nowIso } from '@/core/time/instants';
import { readRecord } from '@/core/values/read';

import { shouldHideDmMessageInProduction } from './messageBody';
import {
  type DmMessageMetadata,
  type DmMessageType,
  parseDmMessageMetadata,
  type PulseContentKind,
  resolveMessageTypeFromMetadata,
} from './messageMetadata';
import { DM_VOICE_BODY } from './voiceMessage';

export const DEFAULT_DM_DISPLAY_NAME = 'Oravine User';

export type DmMessageContent = {
  text: string;
  /** The event's id in a shared event, but the clip's id in a shared clip. */
  eventId?: string;
  eventName?: string;
  eventThumbnail?: string;
  eventTime?: string;
  eventVenue?: string;
  mediaUrl?: string;
  mediaPath?: string;
  mediaWidth?: number;
  mediaHeight?: number;
  mimeType?: string;
  /** In milliseconds. */
  duration?: number;
  thumbnailUrl?: string;
  pulseCaption?: string;
  pulseContentKind?: PulseContentKind;
  /** The event to which a shared clip belongs. */
  pulseEventId?: string;
  inviteStatus?: string;
  postId?: string;
  authorName?: string;
  authorAvatar?: string;
  /** The local file, until it has been sent. */
  localUri?: string;
};

export type DmMessage = {
  /** Starts with "opt-" until the backend has stored the message. */
  id: string;
  conversationId: string;
  sender: { id: string; name: string; avatar: string };
  type: DmMessageType;
  content: DmMessageContent;
  status: 'sending' | 'sent' | 'delivered' | 'read' | 'failed';
  timestamp: string;
  /** The same for all attempts to send a message, so that a pending message can be matched to its stored row. */
  clientMutationId?: string;
  failure?: { userMessage?: string; canRetry: boolean };
};

export type ProfileCard = {
  id: string | null;
  display_name: string | null;
  username: string | null;
  avatar_url: string | null;
};

export const SHARED_CLIP_TEXT = 'Shared a highlight';

const FALLBACK_TEXTS: Partial<Record<DmMessageType, string>> = {
  image: 'Photo',
  video: 'Video',
  voice: DM_VOICE_BODY,
  event_share: 'Shared an event',
  pulse_clip_share: SHARED_CLIP_TEXT,
  invite: 'Shared invite',
};
const APP_TEXTS = new Set([
  ...Object.values(FALLBACK_TEXTS),
  '📹 Video',
  'Shared a post',
  'Unsupported message',
]);

export function localizeMessageText(type: string, text: string, translate: Translate): string {
  return type !== 'text' && APP_TEXTS.has(text) ? translateKnownCopy(text, translate) : text;
}

export function metadataToMessageContent(text: string, metadata: DmMessageMetadata): DmMessageContent {
  const { attachment_id, attachment_url, attachment_metadata: details = {} } = metadata;
  return {
    text,
    eventId: attachment_id ?? details.event_id,
    eventName: details.title ?? details.body,
    eventThumbnail: details.image_url ?? details.thumbnail_url ?? attachment_url,
    eventTime: details.starts_at,
    eventVenue: details.venue ?? details.city,
    mediaUrl: details.media_url ?? details.image_url ?? attachment_url,
    mediaPath: details.media_path,
    mediaWidth: details.width,
    mediaHeight: details.height,
    mimeType: details.mime_type,
    duration: details.duration_ms,
    thumbnailUrl: details.thumbnail_url,
    pulseCaption: details.caption,
    pulseContentKind: details.content_kind,
    pulseEventId: details.event_id,
    inviteStatus: details.invite_status,
    postId: details.post_id,
    authorName: details.author_name,
    authorAvatar: details.author_avatar,
  };
}

export function mapDmMessageSafely(
  source: unknown,
  cards: ReadonlyMap<string, ProfileCard>,
): DmMessage | null {
  const row = readRecord(source);
  const id = trimToNull(row.id);
  const conversationId = trimToNull(row.conversation_id);
  const senderId = trimToNull(row.sender_id);
  if (!id || !conversationId || !senderId) return null;

  const metadata = parseDmMessageMetadata(row.metadata, row.shared_item);
  const storedType = resolveMessageTypeFromMetadata(metadata);
  const type = storedType === 'location' ? 'system' : storedType;
  const body = trimToEmpty(row.body);
  const text = body || (FALLBACK_TEXTS[type] ?? '');
  const hasAttachment = metadata.attachment_url || metadata.attachment_metadata || type in FALLBACK_TEXTS;
  if (!body && !hasAttachment) return null;
  if (type === 'text' && shouldHideDmMessageInProduction(text)) return null;

  const card = cards.get(senderId);
  return {
    id,
    conversationId,
    sender: {
      id: senderId,
      name: firstNonBlank(card?.display_name, card?.username) ?? DEFAULT_DM_DISPLAY_NAME,
      avatar: trimToEmpty(card?.avatar_url),
    },
    type,
    content:
      storedType === 'location' ? { text: 'Unsupported message' } : metadataToMessageContent(text, metadata),
    status: 'sent',
    timestamp: trimToNull(row.created_at) ?? nowIso(),
    clientMutationId:
      trimToUndefined(row.client_mutation_id) ?? trimToUndefined(readRecord(row.metadata).client_mutation_id),
  };
}
