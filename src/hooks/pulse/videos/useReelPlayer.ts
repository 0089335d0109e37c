import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { SECOND_MS } from '@/core/time/durations';
import { parseReelPageMessage, PLAYER_STATE } from '@/domain/pulse/video/page/reelPageProtocol';
import type { InlinePageHandle } from '@/platform/media/inlinePageTypes';

const LOAD_TIMEOUT_MS = 20 * SECOND_MS;
const BUFFERING = 3;

interface ReelPlayerOptions {
  isOnShow: boolean;
  isMuted: boolean;
  /** Receives YouTube's error code, or null if the player couldn't be loaded. */
  onFailure: (code: number | null) => void;
}

export function useReelPlayer({ isOnShow, isMuted, onFailure }: ReelPlayerOptions) {
  const page = useRef<InlinePageHandle>(null);
  const [isReady, setReady] = useState(false);
  const [isPlaying, setPlaying] = useState(false);
  const [failure, setFailure] = useState<'refused' | 'unreachable' | null>(null);
  const [progress, setProgress] = useState(0);

  useEffect(() => {
    if (isReady) page.current?.call(isOnShow ? '__reelPlay' : '__reelPause', 'null');
  }, [isReady, isOnShow]);

  useEffect(() => {
    if (isReady) page.current?.call('__reelMute', String(isMuted));
  }, [isReady, isMuted]);

  function fail(code: number | null) {
    if (failure) return;
    setFailure(code === null ? 'unreachable' : 'refused');
    setPlaying(false);
    onFailure(code);
  }

  const giveUp = useEffectEvent(() => fail(null));
  const isWaiting = isOnShow && !isReady && !failure;
  useEffect(() => {
    if (!isWaiting) return undefined;
    const timer = setTimeout(() => giveUp(), LOAD_TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, [isWaiting]);

  function receive(text: string) {
    const message = parseReelPageMessage(text);
    if (message?.type === 'READY') setReady(true);
    else if (message?.type === 'ERROR') fail(message.payload.code);
    else if (message?.type === 'STATE_CHANGE') {
      const { state } = message.payload;
      if (state !== BUFFERING) setPlaying(state === PLAYER_STATE.playing);
    } else if (message) {
      const { currentTime, duration } = message.payload;
      setProgress(duration > 0 ? Math.min(1, currentTime / duration) : 0);
    }
  }

  function retry() {
    setReady(false);
    setFailure(null);
  }

  return {
    page,
    isReady,
    isPlaying,
    failure,
    progress,
    receive,
    fail: () => fail(null),
    retry,
    toggle: () => page.current?.call('__reelToggle', 'null'),
  };
}
