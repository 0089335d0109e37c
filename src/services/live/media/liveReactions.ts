import {
  buildLiveStreamReactionPayload,
  canSendLiveStreamReaction,
  LIVE_STREAM_REACTION_MIN_INTERVAL_MS,
  type LiveStreamReaction,
  parseLiveStreamReactionPayload,
  pruneLiveStreamReactions,
} from '@/domain/live/reactions';
import type { Room } from '@/platform/live/liveKitTypes';

const PRUNE_PERIOD_MS = 500;

export type LiveStreamReactionSubscription = {
  unsubscribe: () => void;
  sendReaction: (emoji: string, displayName: string) => Promise<boolean>;
};

function readPacket(packet: Uint8Array): unknown {
  try {
    return JSON.parse(new TextDecoder().decode(packet));
  } catch {
    return null;
  }
}

export function subscribeLiveStreamReactions(
  room: Room,
  onChange: (reactions: LiveStreamReaction[]) => void,
): LiveStreamReactionSubscription {
  let active: LiveStreamReaction[] = [];
  let lastSentAtMs: number | null = null;
  let isStopped = false;

  function show(reactions: LiveStreamReaction[]) {
    if (isStopped) return;
    active = reactions;
    onChange(active);
  }
  const add = (reaction: LiveStreamReaction) => show(pruneLiveStreamReactions([...active, reaction]));

  // The app sends a reaction at most every 400 ms, and the network can bring two closer together. A modified client could
  // send thousands, and drawing them would freeze everybody's screen.
  const lastReceivedAtMs = new Map<string | undefined, number>();
  function receive(packet: Uint8Array, sender?: { identity: string }) {
    const nowMs = Date.now();
    const elapsedMs = nowMs - (lastReceivedAtMs.get(sender?.identity) ?? 0);
    if (elapsedMs < LIVE_STREAM_REACTION_MIN_INTERVAL_MS / 2) return;
    lastReceivedAtMs.set(sender?.identity, nowMs);
    const reaction = parseLiveStreamReactionPayload(readPacket(packet));
    if (reaction) add(reaction);
  }

  room.on('dataReceived', receive);
  const timer = setInterval(() => {
    const left = pruneLiveStreamReactions(active);
    if (left.length < active.length) show(left);
  }, PRUNE_PERIOD_MS);

  return {
    unsubscribe() {
      if (isStopped) return;
      show([]);
      isStopped = true;
      clearInterval(timer);
      room.off('dataReceived', receive);
    },
    async sendReaction(emoji, displayName) {
      const nowMs = Date.now();
      const payload = buildLiveStreamReactionPayload(emoji, displayName);
      if (!payload || !canSendLiveStreamReaction(lastSentAtMs, nowMs)) return false;
      try {
        const packet = new TextEncoder().encode(JSON.stringify(payload));
        await room.localParticipant.publishData(packet, { reliable: false });
      } catch {
        return false;
      }
      lastSentAtMs = nowMs;
      const { type: _type, ...reaction } = payload;
      add({ ...reaction, createdAtMs: nowMs });
      return true;
    },
  };
}
