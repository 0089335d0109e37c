import { useEffect, useRef, useState } from 'react';

import { DM_VOICE_COPY } from '@i18n/copy/messages';
import { t } from '@i18n/i18n';

import { DM_VOICE_MIN_DURATION_MS } from '@/domain/messages/voiceMessage';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { subscribeToAppState } from '@/platform/app/appState';
import { showAppAlert } from '@/platform/feedback/alerts';
import { pauseVoiceMessagePlayback } from '@/services/messages/voicePlayback';
import { showToast } from '@/stores/shell/useAppToastStore';

import { requestVoiceRecordingPermission, showVoicePermissionDeniedAlert } from './voicePermission';
import { startVoiceSession, type VoiceRecording, type VoiceSession } from './voiceSession';

export function useVoiceRecording(onRecorded: (recording: VoiceRecording) => void) {
  /** Null while nothing is recorded. */
  const [elapsedMs, setElapsedMs] = useState<number | null>(null);
  const { running, attempt } = useSingleAttempt<'start' | 'finish'>();
  const session = useRef<VoiceSession | null>(null);
  const isShown = useRef(false);

  async function finish() {
    const finished = session.current;
    session.current = null;
    return finished?.finish();
  }

  useEffect(() => {
    isShown.current = true;
    // Phones pause a recording when the app goes to the background, so end it.
    const unsubscribe = subscribeToAppState((state) => state === 'background' && session.current?.stop());
    return () => {
      unsubscribe();
      isShown.current = false;
      finish().catch(() => undefined);
    };
  }, []);

  function handleInterruption(durationMs: number) {
    if (durationMs >= DM_VOICE_MIN_DURATION_MS) return showToast(t('dm.voice.stopped'));
    setElapsedMs(null);
    finish().catch(() => undefined);
    showAppAlert(DM_VOICE_COPY.recordFailed, t('states.microphoneSilent'));
  }

  const run = (kind: 'start' | 'finish', step: () => Promise<void>) =>
    void attempt(kind, () =>
      step().catch(() => {
        setElapsedMs(null);
        showToast(DM_VOICE_COPY.recordFailed);
      }),
    );

  return {
    elapsedMs,
    isBusy: running !== null,

    start: () =>
      run('start', async () => {
        const permission = await requestVoiceRecordingPermission();
        if (!isShown.current) return;
        if (!permission.granted) return showVoicePermissionDeniedAlert(permission);

        pauseVoiceMessagePlayback();
        session.current = await startVoiceSession(setElapsedMs, handleInterruption);
        if (isShown.current) setElapsedMs(0);
        else await finish();
      }),

    send: () =>
      run('finish', async () => {
        if ((elapsedMs ?? 0) < DM_VOICE_MIN_DURATION_MS) return showToast(DM_VOICE_COPY.tooShort);
        const recording = await finish();
        setElapsedMs(null);
        if (recording) onRecorded(recording);
        else showToast(DM_VOICE_COPY.recordFailed);
      }),

    cancel: () =>
      run('finish', async () => {
        setElapsedMs(null);
        await finish();
      }),
  };
}
