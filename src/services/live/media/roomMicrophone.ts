import type { Room } from '@/platform/live/liveKitTypes';
import {
  giveBackMicrophone,
  isSoundShared,
  type MicrophoneUser,
  takeMicrophone,
} from '@/platform/media/microphone';

const findMicrophone = ({ localParticipant }: Room) =>
  Array.from(localParticipant.audioTrackPublications.values())[0]?.audioTrack;

/** True if the microphone was unplugged, muted by the system or forbidden, so that the others hear nothing. */
export function isRoomMicrophoneSilent(room: Room): boolean {
  const microphone = findMicrophone(room);
  if (!microphone) return false;
  const { isMuted, isUpstreamPaused, mediaStreamTrack } = microphone;
  return mediaStreamTrack.readyState === 'ended' || (isUpstreamPaused && !isMuted);
}

/** Also calls `onChange` when the microphone falls silent or can be heard again. */
export function followRoomMicrophone(room: Room, onChange: () => void): void {
  room
    .on('localTrackPublished', ({ audioTrack }) => {
      const look = () => {
        // LiveKit pauses only a microphone that falls silent later.
        if (audioTrack?.mediaStreamTrack.muted) void audioTrack.pauseUpstream();
        onChange();
      };
      audioTrack?.on('restarted', look).on('upstreamPaused', onChange).on('upstreamResumed', onChange);
      look();
    })
    .on('localTrackUnpublished', onChange)
    .on('trackMuted', onChange)
    .on('trackUnmuted', onChange);
}

export async function turnOnRoomMicrophone(room: Room): Promise<void> {
  const microphone = findMicrophone(room);
  // LiveKit would leave a microphone as it is that isn't muted but silent. Opening it again can find another one.
  if (microphone && !microphone.isMuted && isRoomMicrophoneSilent(room)) await microphone.restartTrack();
  else await room.localParticipant.setMicrophoneEnabled(true);
}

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
