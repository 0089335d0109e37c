import { useEffect, useState } from 'react';

import type { LiveStreamReaction } from '@/domain/live/reactions';
import {
  readLiveHostCameraFacing,
  readLiveHostLocalVideoTrack,
  readLiveHostPublishSnapshot,
  readLiveHostRoom,
  subscribeLiveHostTransport,
} from '@/services/live/host/liveHostController';
import { subscribeLiveStreamReactions } from '@/services/live/media/liveReactions';

const readTransport = () => ({
  ...readLiveHostPublishSnapshot(),
  room: readLiveHostRoom(),
  videoTrack: readLiveHostLocalVideoTrack(),
  facing: readLiveHostCameraFacing(),
});

/** The state of the host's connection, with the camera and video that it sends. */
export function useLiveHostTransport() {
  const [transport, setTransport] = useState(readTransport);
  useEffect(() => subscribeLiveHostTransport(() => setTransport(readTransport())), []);
  return transport;
}

/** The reactions that viewers send to the host. */
export function useLiveHostReactions({ room }: ReturnType<typeof useLiveHostTransport>) {
  const [reactions, setReactions] = useState<LiveStreamReaction[]>([]);
  useEffect(() => (room ? subscribeLiveStreamReactions(room, setReactions).unsubscribe : undefined), [room]);
  return reactions;
}
