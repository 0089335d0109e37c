import { DEFAULT_WEB_ORIGIN, linkSettings } from '@config/links';

import { firstNonBlank, trimToNull } from '@/core/text/trim';
import { hasMeaningfulProfileUsername } from '@/domain/profile/displayNames';
import { normalizeUsernameInput } from '@/domain/profile/usernames';

export const SHARE_BASE_URL = linkSettings.webOrigin;
/** Links on it are the product's own, also in a build that shares under another origin. */
export const DEFAULT_SHARE_BASE_URL = DEFAULT_WEB_ORIGIN;
/** Previews a shared page that has no picture of its own. */
export const DEFAULT_OG_IMAGE_URL = `${DEFAULT_SHARE_BASE_URL}/og-oravine.png`;

const MAX_SHARED_CITIES = 8;

const encode = (identifier: string) => encodeURIComponent(identifier.trim());
const buildUrl = (...segments: string[]) => [SHARE_BASE_URL, ...segments.map(encode)].join('/');

export const buildEventShareUrl = (slugOrId: string) => buildUrl('event', slugOrId);
export const buildHospitalityEventShareUrl = (id: string) => buildUrl('hospitality-event', id);
export const buildCuratedListShareUrl = (id: string) => buildUrl('curated-list', id);
export const buildPromoterUpdateShareUrl = (id: string) => buildUrl('promoter-update', id);
export const buildSceneShareUrl = (id: string) => buildUrl('scene', id);

export function buildEventUrl({ id, slug }: { id: string; slug?: string | null }): string {
  return buildEventShareUrl(firstNonBlank(slug) ?? id);
}

export function buildPromoterEventShareUrl(eventId: string, referral: string): string {
  return `${buildEventShareUrl(eventId)}?ref=${encode(referral)}`;
}

export function buildEntityShareUrl(entity: {
  entityType: string;
  entityId: string;
  slug?: string | null;
}): string {
  return buildUrl('entity', entity.entityType, firstNonBlank(entity.slug) ?? entity.entityId);
}

/** The username as a link carries it, or null for none or a placeholder. */
export function normalizeProfileUsername(username: string | null | undefined): string | null {
  const normalized = normalizeUsernameInput(username?.trim());
  return hasMeaningfulProfileUsername(normalized) ? normalized : null;
}

export function buildProfileShareUrl(member: { username?: string | null; userId: string }): string {
  const username = normalizeProfileUsername(member.username);
  return username ? buildUrl('u', username) : buildUrl('profile', member.userId);
}

export function buildMyScenesShareUrl(collection: {
  cityNames?: readonly string[] | null;
  username?: string | null;
  userId?: string | null;
}): string {
  const username = normalizeProfileUsername(collection.username);
  const userId = trimToNull(collection.userId);
  const owner = (username && ['u', username]) || (userId && ['profile', userId]) || [];
  const cities = (collection.cityNames ?? []).filter(Boolean).slice(0, MAX_SHARED_CITIES).join('|');
  return buildUrl(...owner, 'scenes') + (cities && `?cities=${encode(cities)}`);
}

export function buildHospitalityEventDeepLink(listingId: string): string {
  return `oravine://hospitality-event/${encode(listingId)}`;
}
