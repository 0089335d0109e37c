import { featureFlags } from '@config/featureFlags';
import { liveSettings } from '@config/live';

import { singleFlight } from '@/core/async/inFlight';
import { loadScript } from '@/platform/app/scriptLoading';
import { importLiveKit } from '@/platform/live/liveKit';
import type { LiveKitSdk } from '@/platform/live/liveKitTypes';

export const isLiveStreamingFeatureEnabled = () => featureFlags.enableLiveStreaming;
export const isLiveKitClientConfigured = () => liveSettings.livekitUrl !== '';

let loaded: LiveKitSdk | null = null;

export const loadLiveKitSdk = singleFlight(async (): Promise<LiveKitSdk | null> => {
  loaded ??= await loadScript(importLiveKit).catch(() => null);
  return loaded;
});

let areGlobalsRegistered = false;

export function registerLiveKitGlobalsOnce(): void {
  if (areGlobalsRegistered) return;
  areGlobalsRegistered = true;
  try {
    loaded?.registerGlobals?.();
  } catch {
    // Ignore this error, because joining a room then fails with an error of its own.
  }
}
