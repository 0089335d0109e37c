import { isFiniteNumber, parseJson, readNumber, readRecord } from '@/core/values/read';

export type ReelPageSettings = {
  videoId: string;
  autoplay: boolean;
  muted: boolean;
  startSeconds: number;
  /** The origin from which the player accepts commands. */
  origin: string;
  /** The address of the script that loads the player. */
  apiUrl: string;
};

/** The numbers that YouTube uses for the player's states. */
export const PLAYER_STATE = { ended: 0, playing: 1, paused: 2, cued: 5 } as const;

export type ReelPageMessage =
  | { type: 'READY'; payload: object }
  | { type: 'STATE_CHANGE'; payload: { state: number } }
  | { type: 'TIME_UPDATE'; payload: { currentTime: number; duration: number } }
  /** The code is null if the player itself couldn't be loaded. */
  | { type: 'ERROR'; payload: { code: number | null } };

export function parseReelPageMessage(text: string): ReelPageMessage | null {
  const { type, payload } = readRecord(parseJson(text));
  const { state, currentTime, duration, code } = readRecord(payload);

  if (type === 'READY') return { type, payload: {} };
  if (type === 'ERROR') return { type, payload: { code: readNumber(code) } };
  if (type === 'STATE_CHANGE' && isFiniteNumber(state)) return { type, payload: { state } };
  return type === 'TIME_UPDATE' && isFiniteNumber(currentTime) && isFiniteNumber(duration)
    ? { type, payload: { currentTime, duration } }
    : null;
}

const isOneOfCodes = (codes: readonly unknown[]) => (code: unknown) => codes.includes(code);

/** The video was removed, is private, or its owner doesn't allow other sites to embed it. */
export const isYoutubeEmbedBlockedByOwner = isOneOfCodes([100, 101, 150]);
/** YouTube rejects the page that embeds the player. */
export const isYoutubeEmbedConfigError = isOneOfCodes([152, 153]);
/** After these errors, the reel skips to the next video. */
export const isYoutubePlaybackSkipError = isOneOfCodes([152, 153]);
