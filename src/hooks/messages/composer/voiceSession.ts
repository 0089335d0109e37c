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
  /** Ends the recording, which can still be finished. */
  stop: () => void;
  /** Answers null when nothing was recorded. */
  finish: () => Promise<VoiceRecording | null>;
}

/**
 * Records until it is finished, or for as long as a voice message may last. It ends when a message is played: the sound
 * would get into it, and an iPhone stops recording then.
 */
export async function startVoiceSession(onElapsed: (elapsedMs: number) => void): Promise<VoiceSession> {
  const recorder = await createVoiceRecorder();
  const start = takeMicrophone(recorder, () => end()).then(() => recorder.start());
  let startedAt = Date.now();
  const elapsed = () => Math.min(Date.now() - startedAt, DM_VOICE_MAX_DURATION_MS);
  let durationMs = 0;
  let file: Promise<string | null> | undefined;

  async function close() {
    // A recorder can't be stopped while it is still starting.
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

  /** Whoever finishes it is told of a failure. */
  const stop = () => void end().catch(() => undefined);
  registerActiveVoicePlayback(stop);

  const ticker = setInterval(() => {
    onElapsed(elapsed());
    if (elapsed() === DM_VOICE_MAX_DURATION_MS) stop();
  }, TICK_MS);

  await start.catch(async (error: unknown) => {
    await end().catch(() => undefined);
    throw error;
  });
  startedAt = Date.now();

  return {
    stop,
    async finish() {
      const uri = await end();
      return uri ? { uri, durationMs } : null;
    },
  };
}
