import { trimToNull } from '@/core/text/trim';
import { unique } from '@/core/values/lists';
import { readArray, readOneOf, readString, type UnknownRecord } from '@/core/values/read';

import {
  ENTITY_LOOKING_FOR_OPTIONS,
  ENTITY_OPPORTUNITY_TYPE_OPTIONS,
  isEntityOpportunityStatus,
  normalizeEntityOpportunityValues,
  type EntityLookingFor,
  type EntityOpportunityStatus,
  type EntityOpportunityType,
} from './entityOpportunities';

export const PUBLIC_ENTITY_TYPES = [
  'artist',
  'organizer',
  'promoter',
  'event_series',
  'team',
  'scene',
  'venue',
  'organization',
  'person',
] as const;
export type PublicEntityType = (typeof PUBLIC_ENTITY_TYPES)[number];

export type PublicEntity = {
  id: string;
  entityType: PublicEntityType;
  name: string;
  slug: string | null;
  avatarUrl: string | null;
  coverUrl: string | null;
  bio: string | null;
  cityName: string | null;
  region: string | null;
  countryCode: string | null;
  categories: string[];
  websiteUrl: string | null;
  instagramUrl: string | null;
  opportunityStatus: EntityOpportunityStatus;
  lookingFor: EntityLookingFor[];
  opportunityTypes: EntityOpportunityType[];
  opportunityCities: string[];
  opportunityDescription: string | null;
  isClaimed: boolean;
  claimedByUserId: string | null;
  /** Whether the owner accepts messages from the viewer. */
  acceptsMessages: boolean;
  isVerified: boolean;
  /** False, for example, if the entity was removed, or if staff haven't approved it yet. */
  isActive: boolean;
};

export function asPublicEntityType(value: unknown): PublicEntityType | null {
  return readOneOf(trimToNull(value), PUBLIC_ENTITY_TYPES);
}

function readTexts(value: unknown): string[] {
  return readArray(value).filter((item) => typeof item === 'string');
}

export function mapPublicEntityRow(row: UnknownRecord): PublicEntity | null {
  const id = readString(row.id);
  const entityType = asPublicEntityType(row.entity_type);
  const name = readString(row.name);
  if (!id || !entityType || !name) return null;

  return {
    id,
    entityType,
    name,
    slug: readString(row.slug),
    avatarUrl: readString(row.avatar_url),
    coverUrl: readString(row.cover_url),
    bio: readString(row.bio),
    cityName: readString(row.city_name),
    region: readString(row.region),
    countryCode: readString(row.country_code),
    categories: readTexts(row.categories),
    websiteUrl: readString(row.website_url),
    instagramUrl: readString(row.instagram_url),
    opportunityStatus: isEntityOpportunityStatus(row.opportunity_status)
      ? row.opportunity_status
      : 'unavailable',
    lookingFor: normalizeEntityOpportunityValues(row.looking_for, ENTITY_LOOKING_FOR_OPTIONS),
    opportunityTypes: normalizeEntityOpportunityValues(
      row.opportunity_types,
      ENTITY_OPPORTUNITY_TYPE_OPTIONS,
    ),
    opportunityCities: unique(readTexts(row.opportunity_cities).filter((city) => city.trim())),
    opportunityDescription: readString(row.opportunity_description),
    isClaimed: row.is_claimed === true,
    claimedByUserId: readString(row.claimed_by_user_id),
    acceptsMessages: row.accepts_messages === true,
    isVerified: row.is_verified === true,
    isActive: row.status === 'active',
  };
}
