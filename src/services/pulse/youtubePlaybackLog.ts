import { scheduleIdleWork } from '@/core/async/idleWork';
import { logFeatureEvent } from '@/core/telemetry/featureLog';

type PlaybackFailure = {
  videoId: string;
  /** Null if the player itself couldn't be loaded. */
  youtubeErrorCode: number | null;
  sourceRail: string;
  autoSkipped: boolean;
};

export function logYoutubePlaybackFailure(failure: PlaybackFailure): void {
  logFeatureEvent({ feature: 'youtube-playback', event: 'embed_failed', level: 'warn', data: failure });
}

/** Waits until the app is idle, so that the task doesn't delay a swipe. */
export function runDeferredReelSideEffect(task: () => void): void {
  scheduleIdleWork(() => void setTimeout(task, 0));
}
