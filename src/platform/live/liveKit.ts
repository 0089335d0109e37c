import type { LiveKitSdk } from './liveKitTypes';

export async function importLiveKit(): Promise<LiveKitSdk> {
  // Import the native package first, because it adds what the client needs and React Native lacks.
  const { registerGlobals } = await import('@livekit/react-native');
  const { Room, createLocalVideoTrack, createLocalAudioTrack } = await import('livekit-client');
  return { Room, createLocalVideoTrack, createLocalAudioTrack, registerGlobals };
}
