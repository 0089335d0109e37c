import { unique } from '@/core/values/lists';
import { isOneOf, readArray } from '@/core/values/read';

export const ENTITY_OPPORTUNITY_STATUSES = ['open', 'limited', 'unavailable'] as const;
export type EntityOpportunityStatus = (typeof ENTITY_OPPORTUNITY_STATUSES)[number];

export const ENTITY_LOOKING_FOR_OPTIONS = [
  'venue',
  'promoter',
  'organizer',
  'curator',
  'artist',
  'dj',
  'photographer',
  'vendor',
  'sponsor',
  'creator',
  'community_partner',
] as const;
export type EntityLookingFor = (typeof ENTITY_LOOKING_FOR_OPTIONS)[number];

export const ENTITY_OPPORTUNITY_TYPE_OPTIONS = [
  'booking',
  'co_host',
  'event_submission',
  'promotion',
  'venue_rental',
  'sponsorship',
  'content',
  'partnership',
] as const;
export type EntityOpportunityType = (typeof ENTITY_OPPORTUNITY_TYPE_OPTIONS)[number];

export function isEntityOpportunityStatus(value: unknown): value is EntityOpportunityStatus {
  return isOneOf(value, ENTITY_OPPORTUNITY_STATUSES);
}

export function normalizeEntityOpportunityValues<const T extends string>(
  values: unknown,
  allowed: readonly T[],
): T[] {
  return unique(readArray(values).filter((value) => isOneOf(value, allowed)));
}
