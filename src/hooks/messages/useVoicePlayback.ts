/*
 * Plays and pauses one voice message and reports its status to the screen. A press registers this
 * message's `pause` as the active playback, gets an address, opens the player if there is none
 * yet, and plays. Two refs carry the state between presses: the open player, and a token for the
 * newest press that tells a late address whether it is still wanted.
 */
import { useCallback, useEffect, useRef, useState } from 'react';

import { t } from '@i18n/i18n';

import { logVoicePlaybackError } from '@/core/telemetry/dmLog';
import type { DmMessageContent } from '@/domain/messages/dmMessage';
import { openSound } from '@/platform/media/soundPlayer';
import type { SoundPlayer, SoundStatus } from '@/platform/media/soundPlayerTypes';
import { resolveDmMediaPlayableUrl } from '@/services/messages/playableMediaUrl';
import {
  registerActiveVoicePlayback,
  unregisterActiveVoicePlayback,
} from '@/services/messages/voicePlayback';
import { showToast } from '@/stores/shell/useAppToastStore';

import { useDmMediaUrl } from './useDmMediaUrl';

const SILENT: SoundStatus = {
  isPlaying: false,
  isLoading: false,
  hasFailed: false,
  positionMs: 0,
  durationMs: 0,
};

export function useVoicePlayback({ mediaUrl, mediaPath }: Pick<DmMessageContent, 'mediaUrl' | 'mediaPath'>) {
  // Signs the address in advance, because browsers start a sound only shortly after a press.
  useDmMediaUrl(mediaUrl, mediaPath);
  const [status, setStatus] = useState(SILENT);
  // Kept after a pause, so the next press continues with the same player.
  const player = useRef<SoundPlayer>(null);
  const newestPress = useRef<object>(null);
  /** If the sound is still loading, this also stops it from playing later. */
  const pause = useCallback(() => {
    newestPress.current = null;
    player.current?.pause();
    setStatus((last) => ({ ...last, isPlaying: false, isLoading: false }));
  }, []);

  // Clears the token as well, so an address that arrives after unmounting opens no player.
  const close = useCallback(() => {
    newestPress.current = null;
    unregisterActiveVoicePlayback(pause);
    player.current?.close();
    player.current = null;
  }, [pause]);
  useEffect(() => close, [close]);

  // Closing drops the broken player, so the next press opens a new one.
  function fail(hasAddress: boolean) {
    logVoicePlaybackError(hasAddress);
    close();
    setStatus(SILENT);
    showToast(t('messaging.voiceUnavailable'));
  }

  async function toggle() {
    // A press while the sound is loading cancels it.
    if (status.isPlaying || status.isLoading) {
      pause();
      return;
    }

    registerActiveVoicePlayback(pause);
    // A new object differs from all earlier ones. After press, pause, press, the address of the
    // first press finds another token and is ignored, even if it arrives last.
    const press = (newestPress.current = {});
    setStatus({ ...status, isLoading: true });
    // Signs the address again if it has expired, because a chat may stay open for days.
    const url = await resolveDmMediaPlayableUrl(mediaUrl, { storagePath: mediaPath }).catch(() => null);
    if (newestPress.current !== press) return;
    if (!url) {
      fail(false);
      return;
    }
    // An open player is reused, and the new `url` is then ignored.
    player.current ??= openSound(url, (next) => (next.hasFailed ? fail(true) : setStatus(next)));
    player.current.play();
  }

  return { ...status, toggle };
}
