/*
 * Builds the links under which events, listings, lists, scenes, entities and profiles are shared.
 * Web links go through `buildUrl`, which fills a route's path and puts the configured origin
 * before it. The hospitality deep link goes through `buildAppLink` instead, to open the app.
 */
import { DEFAULT_WEB_ORIGIN, linkSettings } from '@config/links';

import { firstNonBlank, trimToNull } from '@/core/text/trim';
import { hasMeaningfulProfileUsername } from '@/domain/profile/displayNames';
import { normalizeUsernameInput } from '@/domain/profile/usernames';
import { buildAppLink, fillPath } from '@/domain/shell/routeHref';

export const SHARE_BASE_URL = linkSettings.webOrigin;
/** Links with this origin always belong to the app, even in a build that shares links with another origin. */
export const DEFAULT_SHARE_BASE_URL = DEFAULT_WEB_ORIGIN;
/**
 * Built on the default origin, so it stays the same whichever origin a build shares with.
 * `findOwnSharePicture` compares against this exact string.
 */
export const DEFAULT_OG_IMAGE_URL = `${DEFAULT_SHARE_BASE_URL}/og-oravine.png`;

const MAX_SHARED_CITIES = 8;

const encode = (identifier: string) => encodeURIComponent(identifier.trim());
/**
 * It has the type of `fillPath`, so paths and parameters are checked in the same way. The paths
 * begin with a slash, so the origin must not end with one.
 */
const buildUrl: typeof fillPath = (path, params) => SHARE_BASE_URL + fillPath(path, params);

export const buildEventShareUrl = (slugOrId: string) => buildUrl('/event/[id]', { id: slugOrId });
export const buildHospitalityEventShareUrl = (id: string) => buildUrl('/hospitality-event/[id]', { id });
export const buildCuratedListShareUrl = (id: string) => buildUrl('/curated-list/[id]', { id });

export const buildSceneShareUrl = (id: string) => buildUrl('/scene/[id]', { id });

export function buildEventUrl({ id, slug }: { id: string; slug?: string | null }): string {
  // A blank slug counts as none, so the id keeps the link from ending in an empty path part.
  return buildEventShareUrl(firstNonBlank(slug) ?? id);
}

export function buildPromoterEventShareUrl(eventId: string, referral: string): string {
  // The referral is trimmed and encoded, so an `&` in it can't add another parameter.
  return `${buildEventShareUrl(eventId)}?ref=${encode(referral)}`;
}

export function buildEntityShareUrl(entity: {
  entityType: string;
  entityId: string;
  slug?: string | null;
}): string {
  const key = firstNonBlank(entity.slug) ?? entity.entityId;
  return buildUrl('/entity/[type]/[key]', { type: entity.entityType, key });
}

export function normalizeProfileUsername(username: string | null | undefined): string | null {
  const normalized = normalizeUsernameInput(username?.trim());
  // Null for a missing or placeholder name tells the link builders to use the user id instead.
  return hasMeaningfulProfileUsername(normalized) ? normalized : null;
}

export function buildProfileShareUrl(member: { username?: string | null; userId: string }): string {
  const username = normalizeProfileUsername(member.username);
  return username
    ? buildUrl('/u/[username]', { username })
    : buildUrl('/profile/[userId]', { userId: member.userId });
}

/**
 * The link is as personal as the data allows: by username, then by user id, then the general
 * scenes page.
 */
function buildScenesUrl(username: string | null, userId: string | null): string {
  if (username) return buildUrl('/u/[username]/scenes', { username });
  return userId ? buildUrl('/profile/[userId]/scenes', { userId }) : buildUrl('/scenes', {});
}

export function buildMyScenesShareUrl(collection: {
  cityNames?: readonly string[] | null;
  username?: string | null;
  userId?: string | null;
}): string {
  const scenes = buildScenesUrl(normalizeProfileUsername(collection.username), trimToNull(collection.userId));
  // Empty names are removed before the cut, so they don't use up one of the eight places. The rest
  // are joined with `|`.
  const cities = (collection.cityNames ?? []).filter(Boolean).slice(0, MAX_SHARED_CITIES).join('|');
  // Encoding turns the separator into `%7C`, so Porto and Lisboa give `?cities=Porto%7CLisboa`.
  // Without cities there is no query at all.
  return scenes + (cities && `?cities=${encode(cities)}`);
}

export function buildHospitalityEventDeepLink(listingId: string): string {
  return buildAppLink('/hospitality-event/[id]', { id: listingId });
}
