import { useCallback, useState } from 'react';

import { t } from '@i18n/i18n';

import type { AudioRoomParticipant } from '@/domain/audio-rooms/audioRoom';
import { showAppAlert } from '@/platform/feedback/alerts';
import {
  demoteAudioRoomParticipant,
  kickAudioRoomParticipant,
  promoteAudioRoomParticipant,
} from '@/services/audio-rooms/manageAudioRoom';
import { showToast } from '@/stores/shell/useAppToastStore';

const ACTIONS = {
  promote: promoteAudioRoomParticipant,
  demote: demoteAudioRoomParticipant,
  kick: kickAudioRoomParticipant,
};
export type Moderation = keyof typeof ACTIONS;

/** Tells the member only about failures, because the room's live roster shows each change. */
export function useAudioRoomModeration(roomId: string) {
  const [busyId, setBusyId] = useState<string | null>(null);

  const moderate = useCallback(
    ({ userId }: AudioRoomParticipant, action: Moderation) => {
      async function act() {
        setBusyId(userId);
        const result = await ACTIONS[action](roomId, userId);
        setBusyId(null);
        if (result.ok) return;
        const isFull = action === 'promote' && result.error.code === 'VALIDATION_ERROR';
        showToast(isFull ? t('audioRoom.speakersFull') : result.error.userMessage);
      }

      if (action !== 'kick') return void act();
      return showAppAlert(t('common.confirm'), t('events.audioRoomRemoveConfirm'), [
        { text: t('common.cancel'), style: 'cancel' },
        { text: t('events.audioRoomRemove'), style: 'destructive', onPress: () => void act() },
      ]);
    },
    [roomId],
  );

  return { moderate, busyId };
}
