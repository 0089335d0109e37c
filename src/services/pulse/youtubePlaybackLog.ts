import { scheduleIdleWork } from '@/core/async/idleWork';
import { logFeatureEvent } from '@/core/telemetry/featureLog';

type PlaybackFailure = {
  videoId: string;
  /** Null when the player itself could not be loaded. */
  youtubeErrorCode: number | null;
  sourceRail: string;
  /** Whether the reel moved on by itself. */
  autoSkipped: boolean;
};

export function logYoutubePlaybackFailure(failure: PlaybackFailure): void {
  logFeatureEvent({ feature: 'youtube-playback', event: 'embed_failed', level: 'warn', data: failure });
}

/** Runs the task once the app is idle and what it had already queued is done, so that no swipe waits for it. */
export function runDeferredReelSideEffect(task: () => void): void {
  scheduleIdleWork(() => void setTimeout(task, 0));
}
