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

export function useLiveHostTransport() {
  const [transport, setTransport] = useState(readTransport);
  useEffect(() => subscribeLiveHostTransport(() => setTransport(readTransport())), []);
  return transport;
}

export function useLiveHostReactions({ room }: ReturnType<typeof useLiveHostTransport>) {
  const [reactions, setReactions] = useState<LiveStreamReaction[]>([]);
  useEffect(() => (room ? subscribeLiveStreamReactions(room, setReactions).unsubscribe : undefined), [room]);
  return reactions;
}
