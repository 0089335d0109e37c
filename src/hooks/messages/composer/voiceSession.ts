import { DM_VOICE_MAX_DURATION_MS } from '@/domain/messages/voiceMessage';
import { createVoiceRecorder } from '@/platform/media/voiceRecorder';

const TICK_MS = 200;

export type VoiceRecording = { uri: string; durationMs: number };

export interface VoiceSession {
  /** Answers null when nothing was recorded. */
  finish: () => Promise<VoiceRecording | null>;
}

/** Records until it is finished, or for as long as a voice message may last. */
export async function startVoiceSession(onElapsed: (elapsedMs: number) => void): Promise<VoiceSession> {
  const recorder = await createVoiceRecorder();
  await recorder.start().catch(async (error: unknown) => {
    await recorder.stop().catch(() => undefined);
    throw error;
  });

  const startedAt = Date.now();
  const elapsed = () => Math.min(Date.now() - startedAt, DM_VOICE_MAX_DURATION_MS);
  let durationMs = 0;
  let file: Promise<string | null> | undefined;

  function stop() {
    if (!file) {
      clearInterval(ticker);
      durationMs = elapsed();
      file = recorder.stop();
    }
    return file;
  }

  const ticker = setInterval(() => {
    onElapsed(elapsed());
    // Whoever finishes it is told of a failure.
    if (elapsed() === DM_VOICE_MAX_DURATION_MS) stop().catch(() => undefined);
  }, TICK_MS);

  return {
    async finish() {
      const uri = await stop();
      return uri ? { uri, durationMs } : null;
    },
  };
}
