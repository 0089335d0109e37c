import type { Room } from '@/platform/live/liveKitTypes';
import { playRoomSound, type RoomSound } from '@/platform/live/roomSound';

import type { LiveJoinToken } from './joinTokens';
import { loadLiveKitSdk, registerLiveKitGlobalsOnce } from './liveKitSdk';

export type MediaRoom = { room: Room; sound: RoomSound; leave: () => Promise<void> };

type MediaRoomJoin =
  | ({ ok: true } & MediaRoom)
  | { ok: false; errorCode: 'live_streaming_livekit_sdk_missing' | 'live_streaming_livekit_connect_failed' };

/** Set `isCall` if the room is for talking, and not only for watching. */
export async function joinMediaRoom(
  { url, token }: Pick<LiveJoinToken, 'url' | 'token'>,
  { isCall }: { isCall: boolean },
): Promise<MediaRoomJoin> {
  const sdk = await loadLiveKitSdk();
  if (!sdk) return { ok: false, errorCode: 'live_streaming_livekit_sdk_missing' };
  try {
    registerLiveKitGlobalsOnce();
    const room = new sdk.Room();
    const sound = playRoomSound(room, isCall);
    try {
      await room.connect(url, token);
    } catch (refusal) {
      sound.stop();
      throw refusal;
    }
    const leave = () => {
      sound.stop();
      return room.disconnect();
    };
    return { ok: true, room, sound, leave };
  } catch {
    return { ok: false, errorCode: 'live_streaming_livekit_connect_failed' };
  }
}
