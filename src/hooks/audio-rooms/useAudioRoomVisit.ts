import { useCallback, useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react';

import { t } from '@i18n/i18n';
import type { TranslationKey } from '@i18n/translationKey';

import { getAuthAccountGeneration, useAuthSessionStore } from '@/core/session/sessionStore';
import { type AudioRoomRole, isAudioRoomsFeatureEnabled } from '@/domain/audio-rooms/audioRoom';
import { useRetryWhileFailed } from '@/hooks/reads/useRetryWhileFailed';
import { useKeepAwake } from '@/hooks/shell/useKeepAwake';
import { audioRoomLiveKitService as media } from '@/services/audio-rooms/audioRoomLiveKitService';
import {
  AUDIO_ROOM_REMOVED,
  joinAudioRoom,
  leaveAudioRoom,
  updateAudioRoomSeat,
} from '@/services/audio-rooms/audioRooms';
import { showToast } from '@/stores/shell/useAppToastStore';

const CONNECT_FAILURES: Partial<Record<string, TranslationKey>> = {
  audio_rooms_disabled: 'outcomes.audioRoomsDisabled',
  live_streaming_not_configured: 'outcomes.audioRoomsNotConfigured',
  live_streaming_livekit_sdk_missing: 'outcomes.audioRoomsNeedRebuild',
  live_streaming_livekit_connect_failed: 'outcomes.audioRoomNetwork',
  ROOM_NOT_FOUND: 'outcomes.audioRoomGone',
  ROOM_NOT_ALLOWED: 'outcomes.audioRoomEnded',
  FORBIDDEN: 'outcomes.audioRoomJoinFirst',
};

const LOST = {
  lost: 'outcomes.audioRoomNetwork',
  taken_over: 'outcomes.audioRoomTakenOver',
} as const;

type Visit = {
  errorMessage: string | null;
  wasRemoved: boolean;
  isCutOff: boolean;
};

const BEGUN: Visit = { errorMessage: null, wasRemoved: false, isCutOff: false };

async function enterRoom(roomId: string, isWanted: () => boolean): Promise<Visit | null> {
  const joined = await joinAudioRoom(roomId);
  if (!isWanted()) return null;
  if (!joined.ok) {
    const { code, message, userMessage } = joined.error;
    return {
      errorMessage: userMessage,
      wasRemoved: message === AUDIO_ROOM_REMOVED,
      isCutOff: code === 'NETWORK_ERROR',
    };
  }
  const connected = await media.connect(roomId);
  if (!isWanted()) return null;
  if (connected.ok) return BEGUN;
  return {
    errorMessage: t(CONNECT_FAILURES[connected.errorCode] ?? 'outcomes.audioRoomJoinFailed'),
    wasRemoved: false,
    isCutOff: connected.errorCode === 'live_streaming_livekit_connect_failed',
  };
}

type Place = { isClosed: boolean; myRole: AudioRoomRole | null };

export function useAudioRoomVisit(roomId: string, { isClosed, myRole }: Place) {
  const account = useAuthSessionStore(getAuthAccountGeneration);
  const state = useSyncExternalStore(media.subscribe, media.getState);
  useKeepAwake(state.connection === 'connected' || state.connection === 'reconnecting');
  const [visit, setVisit] = useState(BEGUN);
  const attempts = useRef(0);

  const enter = useCallback(() => {
    const attempt = ++attempts.current;
    void enterRoom(roomId, () => attempt === attempts.current).then(
      (outcome) => outcome && setVisit(outcome),
    );
  }, [roomId]);

  useEffect(() => {
    if (!isAudioRoomsFeatureEnabled() || !roomId) return undefined;
    enter();
    return () => {
      attempts.current += 1;
      // A member who continues on another device stays in the room.
      const keepsPlace = media.getState().ending === 'taken_over';
      void media.disconnect();
      if (!keepsPlace) void leaveAudioRoom(roomId);
    };
  }, [account, enter, roomId]);

  useEffect(() => {
    if (!isClosed) return;
    attempts.current += 1;
    void media.disconnect();
  }, [isClosed]);

  // A member who disappears from the roster has usually lost the connection, so join again. If the host removed the
  // member, the room refuses this. A member who has continued on another device has left the room there.
  const lastRole = useRef(myRole);
  useEffect(() => {
    const hasDropped = lastRole.current !== null && myRole === null;
    lastRole.current = myRole;
    if (hasDropped && !isClosed && media.getState().ending !== 'taken_over') enter();
    if (myRole === 'listener') void media.releaseMicrophone();
  }, [enter, isClosed, myRole]);

  function retry() {
    setVisit(BEGUN);
    enter();
  }
  // Retry only after a lost connection. If the member has continued on another device, a retry would disconnect that
  // device. If the room has refused the member, a retry won't help.
  const isLost = visit.errorMessage === null ? state.ending === 'lost' : visit.isCutOff;
  useRetryWhileFailed(!isClosed && isLost, retry);

  const showMicrophone = () => void updateAudioRoomSeat(roomId, { muted: !media.getState().isMicrophoneOn });
  const showSilence = useEffectEvent(() => state.connection === 'connected' && showMicrophone());
  const wasSilent = useRef(state.isMicrophoneSilent);
  useEffect(() => {
    if (wasSilent.current !== state.isMicrophoneSilent) showSilence();
    wasSilent.current = state.isMicrophoneSilent;
  }, [state.isMicrophoneSilent]);

  async function turnMicrophoneOff() {
    await media.turnMicrophoneOff();
    showMicrophone();
  }

  async function toggleMicrophone() {
    try {
      if (state.isMicrophoneOn) return await turnMicrophoneOff();
      await media.turnMicrophoneOn(turnMicrophoneOff);
      showMicrophone();
    } catch {
      showToast(t('audioRoom.microphoneFailed'));
    }
  }

  const lostMessage = state.ending && t(LOST[state.ending]);
  return {
    ...state,
    ...visit,
    errorMessage: visit.errorMessage ?? lostMessage,
    retry,
    toggleMicrophone,
    startSound: media.startSound,
  };
}
