import { scheduleIdleWork } from '@/core/async/idleWork';
import { logFeatureEvent } from '@/core/telemetry/featureLog';

type PlaybackFailure = {
  videoId: string;
  /** Null if the player itself couldn't be loaded. */
  youtubeErrorCode: number | null;
  sourceRail: string;
  /** Whether the reel automatically skipped to the next video. */
  autoSkipped: boolean;
};

export function logYoutubePlaybackFailure(failure: PlaybackFailure): void {
  logFeatureEvent({ feature: 'youtube-playback', event: 'embed_failed', level: 'warn', data: failure });
}

/** Runs the task once the app is idle, after tasks that are already queued. So it never delays a swipe. */
export function runDeferredReelSideEffect(task: () => void): void {
  scheduleIdleWork(() => void setTimeout(task, 0));
}
