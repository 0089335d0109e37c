import type { LiveRoomSubject } from '@/domain/live/liveRoomName';

import { isLiveKitClientConfigured, isLiveStreamingFeatureEnabled } from '../media/liveKitSdk';
import { LiveKitStreamingService } from './liveKitStreaming';
import { type LiveStreamingService, NOTHING_PUBLISHED } from './streamingService';

const ignore = (): void => undefined;
const refuse = async (): Promise<never> => {
  throw new Error('live_streaming_provider_unavailable');
};

/** Used in builds without live streaming. Members can still be listed as live, but without a broadcast. */
const UNAVAILABLE: LiveStreamingService = {
  providerId: 'unavailable',
  createSession: refuse,
  getJoinToken: refuse,
  connect: refuse,
  publishCamera: refuse,
  publishMicrophone: refuse,
  setMicrophoneEnabled: async () => undefined,
  setFacingMode: ignore,
  switchCamera: async () => undefined,
  getFacingMode: () => 'environment',
  getConnectionState: () => 'disconnected',
  getPublishState: () => NOTHING_PUBLISHED,
  getLocalVideoTrack: () => null,
  getRoom: () => null,
  getSessionId: () => null,
  subscribe: () => ignore,
  disconnect: async () => undefined,
};

let service: LiveStreamingService | null = null;

export function getLiveStreamingService(): LiveStreamingService {
  return isLiveStreamingFeatureEnabled() ? (service ??= new LiveKitStreamingService()) : UNAVAILABLE;
}

export function isLiveStreamingProviderReady(): boolean {
  return isLiveStreamingFeatureEnabled() && isLiveKitClientConfigured();
}

export type LiveBroadcastResult = { ok: true } | { ok: false; errorCode: string };

export async function startLiveBroadcastForSession(subject: LiveRoomSubject): Promise<LiveBroadcastResult> {
  const provider = getLiveStreamingService();
  try {
    const { sessionId } = await provider.createSession(subject);
    await provider.connect(await provider.getJoinToken(sessionId));
    await provider.publishCamera();
    await provider.publishMicrophone();
    return { ok: true };
  } catch (error) {
    await provider.disconnect();
    const errorCode = error instanceof Error ? error.message : '';
    return { ok: false, errorCode: errorCode || 'live_streaming_start_failed' };
  }
}
