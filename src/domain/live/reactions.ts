/*
 * Builds, checks, ages out and rate-limits the emoji reactions of a live stream. An outgoing
 * reaction becomes a payload, while a received value is parsed into a reaction stamped with a
 * local time, which pruning compares with now. Both directions use the same emoji list and name
 * rule, and give null for an emoji outside the list. No state is kept here, so callers hold the
 * reaction list and the last send time.
 */
import { trimToEmpty } from '@/core/text/trim';
import { deviceTime } from '@/core/time/clock';
import { readRecord } from '@/core/values/read';

/** This heart includes the emoji variation selector. */
export const LIVE_STREAM_EMOJIS = ['🔥', '👏', '❤️', '😂', '😮', '🎉'] as const;

export const LIVE_STREAM_REACTION_TTL_MS = 2800;
export const LIVE_STREAM_REACTION_MIN_INTERVAL_MS = 400;
export const LIVE_STREAM_REACTION_MAX_ACTIVE = 24;

const NAME_LENGTH = 40;
const ID_LENGTH = 64;

/** Sent through the media room, as JSON. */
export type LiveStreamReactionPayload = {
  type: 'live_reaction';
  emoji: string;
  displayName: string;
  id: string;
};
export type LiveStreamReaction = Omit<LiveStreamReactionPayload, 'type'> & { createdAtMs: number };

/**
 * Built from the time alone, so two ids made in the same millisecond are equal. In base 36, 1000
 * gives "rx_rs".
 */
const toId = (atMs: number) => `rx_${atMs.toString(36)}`;
const toName = (name: unknown) => trimToEmpty(name).slice(0, NAME_LENGTH) || 'Fan';

export function isAllowedLiveStreamEmoji(text: string): boolean {
  return LIVE_STREAM_EMOJIS.some((emoji) => emoji === text.trim());
}

export function parseLiveStreamReactionPayload(
  value: unknown,
  createdAtMs = deviceTime(),
): LiveStreamReaction | null {
  const { type, emoji, displayName, id } = readRecord(value);
  const symbol = trimToEmpty(emoji);
  if (type !== 'live_reaction' || !isAllowedLiveStreamEmoji(symbol)) return null;
  return {
    id: trimToEmpty(id).slice(0, ID_LENGTH) || toId(createdAtMs),
    emoji: symbol,
    displayName: toName(displayName),
    createdAtMs,
  };
}

export function buildLiveStreamReactionPayload(
  emoji: string,
  displayName: string,
  id?: string,
): LiveStreamReactionPayload | null {
  if (!isAllowedLiveStreamEmoji(emoji)) return null;
  return {
    type: 'live_reaction',
    emoji: emoji.trim(),
    displayName: toName(displayName),
    id: trimToEmpty(id) || toId(deviceTime()),
  };
}

export function pruneLiveStreamReactions(
  reactions: readonly LiveStreamReaction[],
  nowMs = deviceTime(),
): LiveStreamReaction[] {
  // A reaction aged exactly 2800 ms is already dropped. The slice keeps the end of the list, so
  // callers must append new reactions for the newest 24 to survive.
  return reactions
    .filter(({ createdAtMs }) => nowMs - createdAtMs < LIVE_STREAM_REACTION_TTL_MS)
    .slice(-LIVE_STREAM_REACTION_MAX_ACTIVE);
}

export function canSendLiveStreamReaction(lastSentAtMs: number | null, nowMs = deviceTime()): boolean {
  return lastSentAtMs === null || nowMs - lastSentAtMs >= LIVE_STREAM_REACTION_MIN_INTERVAL_MS;
}
