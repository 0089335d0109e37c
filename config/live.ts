import { textSetting } from './settings';

/** The media server's wss:// address. Without one, nobody can go live or speak in an audio room. */
export const liveSettings = {
  livekitUrl: textSetting('LIVEKIT_URL', process.env.EXPO_PUBLIC_LIVEKIT_URL),
};
