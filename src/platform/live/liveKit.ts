import type { LiveKitSdk } from './liveKitTypes';

export async function importLiveKit(): Promise<LiveKitSdk> {
  // The native package brings what the client misses in React Native, so it comes first.
  const { registerGlobals } = await import('@livekit/react-native');
  const { Room, createLocalVideoTrack, createLocalAudioTrack } = await import('livekit-client');
  return { Room, createLocalVideoTrack, createLocalAudioTrack, registerGlobals };
}
