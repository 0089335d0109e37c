import type { Room } from '@/platform/live/liveKitTypes';
import {
  giveBackMicrophone,
  isSoundShared,
  type MicrophoneUser,
  takeMicrophone,
} from '@/platform/media/microphone';

/** Closes the microphone. `setMicrophoneEnabled(false)` would only mute it. */
export async function releaseRoomMicrophone(user: MicrophoneUser, { localParticipant }: Room): Promise<void> {
  for (const { track } of Array.from(localParticipant.audioTrackPublications.values()))
    if (track) await localParticipant.unpublishTrack(track, true);
  giveBackMicrophone(user);
}

/** On an iPhone, `turnOff` is called when something else needs the sound. */
export async function openRoomMicrophone(
  user: MicrophoneUser,
  open: () => Promise<unknown>,
  turnOff: () => Promise<void>,
): Promise<void> {
  await takeMicrophone(user, turnOff);
  try {
    await open();
  } catch (error) {
    giveBackMicrophone(user);
    throw error;
  }
}

/** A muted microphone stays open, and an iPhone then plays no other sound. So on an iPhone, this releases it. */
export async function muteRoomMicrophone(user: MicrophoneUser, room: Room): Promise<void> {
  if (isSoundShared) await releaseRoomMicrophone(user, room);
  else await room.localParticipant.setMicrophoneEnabled(false);
}
