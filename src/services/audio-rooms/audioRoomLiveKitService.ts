import { createEmitter } from '@/core/async/emitter';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { isAudioRoomsFeatureEnabled } from '@/domain/audio-rooms/audioRoom';
import type { AudioRoomConnection } from '@/domain/audio-rooms/audioRoomState';
import { giveBackMicrophone } from '@/platform/media/microphone';
import { getAudioRoomJoinToken, readLiveJoinTokenErrorCode } from '@/services/live/media/joinTokens';
import { isLiveKitClientConfigured } from '@/services/live/media/liveKitSdk';
import { joinMediaRoom, type MediaRoom } from '@/services/live/media/mediaRoom';
import {
  followRoomMicrophone,
  isRoomMicrophoneSilent,
  muteRoomMicrophone,
  openRoomMicrophone,
  releaseRoomMicrophone,
  turnOnRoomMicrophone,
} from '@/services/live/media/roomMicrophone';

type AudioRoomMedia = {
  connection: AudioRoomConnection;
  /** Whether the media server lets the member speak. The roster shows a promotion to speaker a moment earlier. */
  maySpeak: boolean;
  isMicrophoneOn: boolean;
  /** The member has turned the microphone on, but it picks up no sound. */
  isMicrophoneSilent: boolean;
  /** The browser needs a tap before it plays any sound. */
  isSoundHeldBack: boolean;
  /** Set only if the connection was lost, or if the member joined on another device. */
  ending: 'lost' | 'taken_over' | null;
};

type ConnectResult = { ok: true } | { ok: false; errorCode: string };

const NOTHING: AudioRoomMedia = {
  connection: 'idle',
  maySpeak: false,
  isMicrophoneOn: false,
  isMicrophoneSilent: false,
  isSoundHeldBack: false,
  ending: null,
};
/**
 * The media server's codes for a disconnect: 2 means that the same member joined elsewhere, 4 a removal, and 5 the end
 * of the room.
 */
const ENDINGS: Partial<Record<number, AudioRoomMedia['ending']>> = { 2: 'taken_over', 4: null, 5: null };

const USER = 'audio room';
const changes = createEmitter();
let media = NOTHING;
let current: MediaRoom | null = null;
/**
 * Increases with each `connect` and `disconnect`. If an older `connect` then joins its room, it leaves that
 * room at once.
 */
let turn = 0;

function update(change: Partial<AudioRoomMedia>): void {
  media = { ...media, ...change };
  changes.emit();
}

function watch({ room, sound }: MediaRoom): void {
  const isCurrent = () => current?.room === room;
  const look = () => {
    if (!isCurrent()) return;
    const { isMicrophoneEnabled, permissions } = room.localParticipant;
    const isMicrophoneSilent = isRoomMicrophoneSilent(room);
    update({
      maySpeak: permissions?.canPublish !== false,
      isMicrophoneOn: isMicrophoneEnabled && !isMicrophoneSilent,
      isMicrophoneSilent,
      isSoundHeldBack: sound.isHeldBack(),
    });
  };
  room
    .on('reconnecting', () => isCurrent() && update({ connection: 'reconnecting' }))
    .on('reconnected', () => isCurrent() && update({ connection: 'connected' }))
    .on('disconnected', (reason) => {
      if (!isCurrent()) return;
      sound.stop();
      giveBackMicrophone(USER);
      current = null;
      const ending = reason !== undefined && reason in ENDINGS ? (ENDINGS[reason] ?? null) : 'lost';
      update({ ...NOTHING, connection: 'disconnected', ending });
    })
    .on('participantPermissionsChanged', look)
    .on('audioPlaybackChanged', look);
  followRoomMicrophone(room, look);
  look();
}

async function hangUp(): Promise<void> {
  const last = current;
  current = null;
  update(NOTHING);
  await last?.leave();
  giveBackMicrophone(USER);
}

export const audioRoomLiveKitService = {
  getState: () => media,
  subscribe: changes.subscribe,

  /** The member must already have joined the roster. */
  async connect(roomId: string): Promise<ConnectResult> {
    if (!isAudioRoomsFeatureEnabled()) return { ok: false, errorCode: 'audio_rooms_disabled' };
    if (!isLiveKitClientConfigured()) return { ok: false, errorCode: 'live_streaming_not_configured' };
    const mine = ++turn;
    await hangUp();
    update({ connection: 'connecting' });

    const token = await getAudioRoomJoinToken(roomId);
    const joined: Awaited<ReturnType<typeof joinMediaRoom>> | { ok: false; errorCode: string } = token.ok
      ? await joinMediaRoom(token.data, { isCall: true })
      : {
          ok: false,
          errorCode:
            readLiveJoinTokenErrorCode(token.error.message) ?? 'live_streaming_livekit_connect_failed',
        };
    if (mine !== turn) {
      if (joined.ok) await joined.leave();
      return { ok: false, errorCode: 'cancelled' };
    }
    if (!joined.ok) {
      update({ connection: 'disconnected' });
      return joined;
    }
    current = joined;
    update({ connection: 'connected' });
    watch(joined);
    return { ok: true };
  },

  disconnect(): Promise<void> {
    turn += 1;
    return hangUp();
  },

  /**
   * Rejects if the device has no microphone, or the member refuses access. On an iPhone, `turnOff` is called when
   * something else needs the phone's sound.
   */
  async turnMicrophoneOn(turnOff: () => Promise<void>): Promise<void> {
    const room = current?.room;
    if (room) await openRoomMicrophone(USER, () => turnOnRoomMicrophone(room), turnOff);
  },

  async turnMicrophoneOff(): Promise<void> {
    if (current) await muteRoomMicrophone(USER, current.room);
  },

  async releaseMicrophone(): Promise<void> {
    if (current) await releaseRoomMicrophone(USER, current.room);
  },

  /** Must be called from a tap, because the browser requires one. */
  async startSound(): Promise<void> {
    await current?.sound.start();
  },
};

// Disconnect at sign-out, so that nobody continues to speak as the previous member.
subscribeToAccountChange(() => void audioRoomLiveKitService.disconnect());
