import type { LiveKitSdk } from './liveKitTypes';

/** A script of its own, which only broadcasts and audio rooms need. */
export const importLiveKit = (): Promise<LiveKitSdk> => import('livekit-client');
