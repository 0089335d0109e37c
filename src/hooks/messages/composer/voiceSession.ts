import { DM_VOICE_MAX_DURATION_MS } from '@/domain/messages/voiceMessage';
import { giveBackMicrophone, takeMicrophone } from '@/platform/media/microphone';
import { createVoiceRecorder } from '@/platform/media/voiceRecorder';
import {
  registerActiveVoicePlayback,
  unregisterActiveVoicePlayback,
} from '@/services/messages/voicePlayback';

const TICK_MS = 200;

export type VoiceRecording = { uri: string; durationMs: number };

export interface VoiceSession {
  /** Call `finish` afterwards to get the recording. */
  stop: () => void;
  /** Returns null if nothing was recorded. */
  finish: () => Promise<VoiceRecording | null>;
}

/**
 * Records a voice message until `stop` or `finish` is called, or the longest duration is reached. The recording also ends
 * when a phone call interrupts it, when the microphone falls silent, and when a voice message is played, because that
 * sound would be recorded.
 */
export async function startVoiceSession(
  onElapsed: (elapsedMs: number) => void,
  onInterrupted: (durationMs: number) => void = () => undefined,
): Promise<VoiceSession> {
  const recorder = await createVoiceRecorder();
  const start = takeMicrophone(recorder, () => end()).then(() => recorder.start());
  let startedAt = Date.now();
  let hasStarted = false;
  const elapsed = () => Math.min(Date.now() - startedAt, DM_VOICE_MAX_DURATION_MS);
  let durationMs = 0;
  let file: Promise<string | null> | undefined;

  async function close() {
    // Wait until the recorder has started, because it can't be stopped before.
    await start.catch(() => undefined);
    return recorder.stop().finally(() => giveBackMicrophone(recorder));
  }

  function end() {
    if (!file) {
      clearInterval(ticker);
      unregisterActiveVoicePlayback(stop);
      durationMs = elapsed();
      file = close();
    }
    return file;
  }

  /** Ignore errors here, because `finish` reports them. */
  const stop = () => void end().catch(() => undefined);
  registerActiveVoicePlayback(stop);

  const ticker = setInterval(() => {
    if (!hasStarted) return;
    onElapsed(elapsed());
    const isInterrupted = !recorder.isRecording();
    if (isInterrupted || elapsed() === DM_VOICE_MAX_DURATION_MS) stop();
    if (isInterrupted) onInterrupted(durationMs);
  }, TICK_MS);

  await start.catch(async (error: unknown) => {
    await end().catch(() => undefined);
    throw error;
  });
  startedAt = Date.now();
  hasStarted = true;

  return {
    stop,
    async finish() {
      const uri = await end();
      return uri ? { uri, durationMs } : null;
    },
  };
}
