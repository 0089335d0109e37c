import { linkSettings } from '@config/links';

import { firstNonBlank, trimToNull } from '@/core/text/trim';

import { normalizeProfileUsername } from './profileShareUrl';

const MAX_SHARED_CITIES = 8;

const encode = (identifier: string) => encodeURIComponent(identifier.trim());
const buildUrl = (...segments: string[]) => [linkSettings.webOrigin, ...segments.map(encode)].join('/');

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
