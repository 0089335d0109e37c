import { isFiniteNumber, parseJson, readNumber, readRecord } from '@/core/values/read';

export type ReelPageSettings = {
  videoId: string;
  autoplay: boolean;
  muted: boolean;
  startSeconds: number;
  /** Whom the player takes commands from. */
  origin: string;
  /** The script that brings the player. */
  apiUrl: string;
};

/** As YouTube numbers them. */
export const PLAYER_STATE = { ended: 0, playing: 1, paused: 2, cued: 5 } as const;

export type ReelPageMessage =
  | { type: 'READY'; payload: object }
  | { type: 'STATE_CHANGE'; payload: { state: number } }
  | { type: 'TIME_UPDATE'; payload: { currentTime: number; duration: number } }
  /** Without a code, the player itself could not be loaded. */
  | { type: 'ERROR'; payload: { code: number | null } };

/** Null for anything that the page does not send. */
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

/** The video is gone, private, or its owner keeps it to YouTube. */
export const isYoutubeEmbedBlockedByOwner = isOneOfCodes([100, 101, 150]);
/** YouTube does not accept the page around the player. */
export const isYoutubeEmbedConfigError = isOneOfCodes([152, 153]);
/** The reel moves on by itself. */
export const isYoutubePlaybackSkipError = isOneOfCodes([152, 153]);
