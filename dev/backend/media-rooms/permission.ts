import { ParticipantPermission, TrackSource } from '@livekit/protocol';

import type { Claims } from './accessTokens';

const SOURCES: Record<string, TrackSource> = {
  camera: TrackSource.CAMERA,
  microphone: TrackSource.MICROPHONE,
  screen_share: TrackSource.SCREEN_SHARE,
  screen_share_audio: TrackSource.SCREEN_SHARE_AUDIO,
};

/**
 * Rights that a token doesn't mention are granted. But without `canPublishData`, the value of `canPublish` also applies
 * to data.
 */
export function permissionOf({ video }: Claims): ParticipantPermission {
  return new ParticipantPermission({
    canSubscribe: video?.canSubscribe ?? true,
    canPublish: video?.canPublish ?? true,
    canPublishData: video?.canPublishData ?? video?.canPublish ?? true,
    canPublishSources: video?.canPublishSources?.map((source) => SOURCES[source] ?? TrackSource.UNKNOWN),
  });
}

/** The claims of a token that grants these rights. */
export function grantOf({
  canSubscribe,
  canPublish,
  canPublishData,
  canPublishSources,
}: ParticipantPermission) {
  const sources = Object.keys(SOURCES).filter((name) =>
    canPublishSources.some((source) => source === SOURCES[name]),
  );
  return { canSubscribe, canPublish, canPublishData, canPublishSources: sources };
}
