import type { LiveKitSdk } from './liveKitTypes';

/** Loaded as a separate script, because only broadcasts and audio rooms need it. */
export const importLiveKit = (): Promise<LiveKitSdk> => import('livekit-client');
