/*
 * Turns the untyped metadata stored with a message into a typed object and works out the message's
 * type from it. Parsing copies only listed keys whose values can be read, so unknown or malformed
 * fields disappear instead of causing an error. `resolveMessageTypeFromMetadata` expects the
 * parsed result, not the raw record.
 */
import { trimToNull } from '@/core/text/trim';
import { parseInstant } from '@/core/time/instants';
import { toZonedIso } from '@/core/time/zones';
import { isRecord, readNumeric, readOneOf, readRecord, type UnknownRecord } from '@/core/values/read';
import { resolveEventTimeZone } from '@/domain/events/time/eventTimeZone';

const DETAIL_TEXTS = [
  'title',
  'venue',
  'city',
  'image_url',
  'starts_at',
  'cta',
  'caption',
  'media_url',
  'thumbnail_url',
  'event_id',
  'invite_status',
  'mime_type',
  'media_path',
  'post_id',
  'author_name',
  'author_avatar',
  'body',
] as const;
const DETAIL_NUMBERS = ['width', 'height', 'duration_ms', 'size_bytes'] as const;
const ATTACHMENT_KEYS = ['message_type', 'attachment_type', 'attachment_id', 'attachment_url'] as const;

export type PulseContentKind = 'story' | 'clip';

export type DmAttachmentDetails = Partial<
  Record<(typeof DETAIL_TEXTS)[number], string> &
    Record<(typeof DETAIL_NUMBERS)[number], number> & { content_kind: PulseContentKind }
>;

export type DmMessageMetadata = Partial<Record<(typeof ATTACHMENT_KEYS)[number], string>> & {
  attachment_metadata?: DmAttachmentDetails;
};

export type DmMessageType =
  | 'text'
  | 'image'
  | 'video'
  | 'voice'
  | 'event_share'
  | 'pulse_clip_share'
  | 'invite'
  | 'system';

/**
 * Has 'location', which `DmMessageType` lacks, so the resolved type can be a value outside that
 * union.
 */
const STORED_TYPES = [
  'text',
  'image',
  'video',
  'voice',
  'location',
  'event_share',
  'pulse_clip_share',
  'invite',
  'system',
] as const;

/**
 * Copies the listed keys for which `read` returns a value. A null result leaves the key out
 * altogether, so callers can spread several results together without empty fields.
 */
function pick<Key extends string, Value>(
  source: unknown,
  keys: readonly Key[],
  read: (value: unknown) => Value | null,
): Partial<Record<Key, Value>> {
  const record = readRecord(source);
  const found: Partial<Record<Key, Value>> = {};
  for (const key of keys) {
    const value = read(record[key]);
    if (value !== null) found[key] = value;
  }
  return found;
}

function parseDetails(source: unknown): DmAttachmentDetails {
  return {
    ...pick(source, DETAIL_TEXTS, trimToNull),
    ...pick(source, DETAIL_NUMBERS, readNumeric),
    ...pick(source, ['content_kind'], (value) => readOneOf(value, ['story', 'clip'])),
  };
}

function describeSharedItem(source: unknown): UnknownRecord {
  const item = readRecord(source);
  const start = parseInstant(item.starts_at);
  // Without a readable start there is nothing to convert, so the item stays as it is.
  if (start === null) return item;
  const timeZone = resolveEventTimeZone({
    timeZone: trimToNull(item.timezone),
    cityKey: trimToNull(item.city_key),
  });
  // Writes the start with the offset of the event's time zone. `formatSharedEventTime` relies on
  // that offset to show the venue's local time.
  return { ...item, starts_at: toZonedIso(start, timeZone) };
}

export function parseDmMessageMetadata(source: unknown, sharedItem?: unknown): DmMessageMetadata {
  const details = readRecord(source).attachment_metadata;
  // Details are added if the stored ones are a record or there is a shared item. The shared item
  // is spread last, so its fields replace stored ones of the same name.
  return {
    ...pick(source, ATTACHMENT_KEYS, trimToNull),
    ...((details === readRecord(details) || isRecord(sharedItem)) && {
      attachment_metadata: parseDetails({ ...readRecord(details), ...describeSharedItem(sharedItem) }),
    }),
  };
}

export function resolveMessageTypeFromMetadata(metadata: DmMessageMetadata): (typeof STORED_TYPES)[number] {
  const { message_type, attachment_type, attachment_id, attachment_metadata } = metadata;
  const stated = readOneOf(message_type, STORED_TYPES);
  // A recognized stated type wins over anything the attachment fields suggest.
  if (stated) return stated;

  const media = readOneOf(attachment_type, ['image', 'video', 'voice']);
  if (media) return media;
  if (attachment_type === 'pulse_clip') return 'pulse_clip_share';
  // Tested before 'invite', so an attachment of type 'invite' that has an `attachment_id` or
  // `event_id` also resolves to 'event_share'.
  if (attachment_type === 'watch_event' || attachment_id || attachment_metadata?.event_id)
    return 'event_share';
  return attachment_type === 'invite' ? 'invite' : 'text';
}
