/*
 * Reads and writes the scene category of a live session, and separates real titles and captions
 * from technical or generic text. A category can sit in the metadata or in a prefix of the
 * caption, and the metadata wins. Parsing and building the caption are counterparts, so a change
 * to the prefix must be made in both. The display functions return null when nothing worth showing
 * is left.
 */
import { trimToEmpty, trimToNull } from '@/core/text/trim';
import { isOneOf, readRecord } from '@/core/values/read';

/**
 * This list gives both the type and the runtime check, so a new category is added only here.
 */
export const LIVE_SCENE_CATEGORIES = [
  'general',
  'world_cup',
  'music',
  'nightlife',
  'sports',
  'food',
] as const;
export type LiveSceneCategory = (typeof LIVE_SCENE_CATEGORIES)[number];

export const LIVE_SCENE_CATEGORY_METADATA_KEY = 'scene_category';

/** The app can't write a session's metadata. So the caption may start with the session's category: "[scene:music]". */
const CATEGORY_PREFIX = /^\[scene:([a-z_]+)\]/;

/**
 * Entries must be lower case, because titles are lowered before the lookup.
 */
const GENERIC_LIVE_SESSION_TITLES = new Set([
  'scene moment',
  'live now',
  'live on oravine',
  'live recap',
  'momento de escena',
  'en vivo ahora',
  'momento da cena',
  'ao vivo agora',
]);

type Described = { metadata?: unknown; caption?: string | null };
export type LiveSessionCaptionParts = { sceneCategory?: LiveSceneCategory; description: string };

export function isGoLiveSceneCategory(value: unknown): value is LiveSceneCategory {
  return isOneOf(value, LIVE_SCENE_CATEGORIES);
}

export function parseSceneCategoryFromMetadata(metadata: unknown): LiveSceneCategory | undefined {
  // An unknown category is treated like a missing one, which lets the caption's prefix decide.
  const category = readRecord(metadata)[LIVE_SCENE_CATEGORY_METADATA_KEY];
  return isGoLiveSceneCategory(category) ? category : undefined;
}

export function parseLiveSessionCaptionParts(caption: string | null | undefined): LiveSessionCaptionParts {
  // Trimming comes first because the prefix is only recognised at the very start.
  const text = trimToEmpty(caption);
  const category = CATEGORY_PREFIX.exec(text)?.[1];
  // "[scene:music] Jazz night" gives "music" and "Jazz night". An unknown category, as in
  // "[scene:jazz] Hi", gives no category, but its prefix is still removed from the description.
  return {
    sceneCategory: isGoLiveSceneCategory(category) ? category : undefined,
    description: text.replace(CATEGORY_PREFIX, '').trim(),
  };
}

export function buildLiveSessionCaption({ sceneCategory, description }: LiveSessionCaptionParts): string {
  const text = description.trim();
  // "general" is never written, so reading such a caption back gives no category. The outer trim
  // removes the space that an empty description would leave after the prefix.
  return sceneCategory && sceneCategory !== 'general' ? `[scene:${sceneCategory}] ${text}`.trim() : text;
}

export function resolveLiveSessionSceneCategory({
  metadata,
  caption,
}: Described): LiveSceneCategory | undefined {
  return parseSceneCategoryFromMetadata(metadata) ?? parseLiveSessionCaptionParts(caption).sceneCategory;
}

export function resolveLiveSessionDescription({ metadata, caption }: Described): string {
  // With a valid category in the metadata, the caption is taken as plain text, and a prefix in it
  // would stay.
  return parseSceneCategoryFromMetadata(metadata)
    ? trimToEmpty(caption)
    : parseLiveSessionCaptionParts(caption).description;
}

export function resolveDefaultLiveSceneCategory({
  variant,
  matchId,
  countryCode,
  teamId,
}: Partial<Record<'variant' | 'matchId' | 'countryCode' | 'teamId', string | null>>): LiveSceneCategory {
  // A link to a match, country or team is enough, even without the variant. Empty strings don't
  // count as a link.
  return variant === 'world_cup' || matchId || countryCode || teamId ? 'world_cup' : 'general';
}

export function resolveLiveSessionDisplayTitle(session: { title?: string | null }): string | null {
  const title = trimToNull(session.title);
  // The whole title must match, so "Live Now" is dropped but "Live now from the pier" is kept.
  return title && !GENERIC_LIVE_SESSION_TITLES.has(title.toLowerCase()) ? title : null;
}

export function resolveLiveSessionDisplayCaption({ caption }: Described): string | null {
  return parseLiveSessionCaptionParts(caption).description || null;
}
