import type * as LiveKit from 'livekit-client';
import type { StyleProp, ViewStyle } from 'react-native';

export type { LocalAudioTrack, LocalVideoTrack, RemoteTrack, RemoteVideoTrack, Room } from 'livekit-client';

export type LiveKitSdk = Pick<typeof LiveKit, 'Room' | 'createLocalVideoTrack' | 'createLocalAudioTrack'> & {
  /** Phones must call this once, before they join the first room. */
  registerGlobals?: () => void;
};

export type LiveVideoViewProps = {
  track: LiveKit.LocalVideoTrack | LiveKit.RemoteVideoTrack;
  mirror?: boolean;
  style?: StyleProp<ViewStyle>;
};
