/*
 * Recognises YouTube video ids, builds the page, embed and thumbnail addresses from them, and
 * looks for telling words in texts. The address builders insert the id as it is, so pass them one
 * that resolveCanonicalYoutubeVideoId has returned.
 */
import { videoSettings } from '@config/video';

import type { MaybeText } from '@/core/text/maybeText';
import { trimToEmpty } from '@/core/text/trim';

/**
 * The lookahead at the end rejects an id that runs on past 11 characters, instead of cutting it to
 * a wrong but valid-looking one.
 */
const VIDEO_ID_IN_URL = /(?:[?&]v=|youtu\.be\/|\/(?:embed|shorts|live)\/)([\w-]{11})(?![\w-])/;
const WORLD_CUP_KEYWORDS =
  /\b(world ?cup|fifa|mundial|copa do mundo|coupe du monde|matchday|fan ?zone|watch party)\b/i;
const LIVE_WORDING = /\b(live(stream)?|watch ?along|en vivo|ao vivo|en direct)\b/i;

const OFFICIAL_YOUTUBE_CHANNELS = [
  { channelId: 'UCpcTrCXblq78GZrTUTLWeBw', channelTitle: 'FIFA', partner: 'fifa' },
];

export const isValidYoutubeVideoId = (text: string) => /^[\w-]{11}$/.test(text);

/**
 * Takes the first candidate that is a bare id or a link containing one, so the order of the
 * arguments is their priority.
 */
export function resolveCanonicalYoutubeVideoId(...candidates: unknown[]): string | undefined {
  return candidates
    .map(trimToEmpty)
    .map((text) => (isValidYoutubeVideoId(text) ? text : VIDEO_ID_IN_URL.exec(text)?.[1]))
    .find(Boolean);
}

export const buildYoutubeEmbedUrl = (videoId: string) => `${videoSettings.youtubeUrl}/embed/${videoId}`;
export const buildYoutubeWatchUrl = (videoId: string) => `${videoSettings.youtubeUrl}/watch?v=${videoId}`;
export const buildYoutubeThumbnailUrl = (videoId: string) =>
  `${videoSettings.youtubeThumbnailUrl}/vi/${videoId}/hqdefault.jpg`;

export function hasRealYoutubeThumbnail(thumbnailUrl: MaybeText, videoId: string): thumbnailUrl is string {
  return ['vi', 'vi_webp'].some((folder) => thumbnailUrl?.includes(`/${folder}/${videoId}/`));
}

/**
 * Joining turns null and undefined into empty text, so missing fields need no check.
 */
export const hasWorldCupKeywords = (...texts: MaybeText[]) => WORLD_CUP_KEYWORDS.test(texts.join(' '));
export const hasLiveContentSignals = (...texts: MaybeText[]) => LIVE_WORDING.test(texts.join(' '));

/** Compares only the channel's id, since anyone can give their channel an official-looking title. */
export function isAllowlistedOfficialChannel(channelId: unknown): boolean {
  return OFFICIAL_YOUTUBE_CHANNELS.some((channel) => channel.channelId === trimToEmpty(channelId));
}
