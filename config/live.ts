import { textSetting } from './settings';

/** The media server's wss:// address. Without one, there are no broadcasts, and audio rooms have no sound. */
export const liveSettings = {
  livekitUrl: textSetting('LIVEKIT_URL', process.env.EXPO_PUBLIC_LIVEKIT_URL),
};
