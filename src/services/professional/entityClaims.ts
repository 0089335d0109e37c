import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { readOneOf } from '@/core/values/read';
import type { EntityOpportunityStatus } from '@/domain/entities/entityOpportunities';
import type { PublicEntityType } from '@/domain/entities/publicEntity';

import { callProfileProcedure } from './profileProcedures';

const VENUE_CLAIM_STATUSES = ['pending', 'verified', 'approved', 'rejected'] as const;
export type VenueClaimRecord = { id: string; status: (typeof VENUE_CLAIM_STATUSES)[number] };

const VENUE_REFUSALS = {
  not_authenticated: 'Sign in to claim this venue.',
  entity_already_claimed: 'This venue is already claimed.',
  entity_type_not_claimable: 'Only venue profiles can be claimed here.',
  venue_not_linked: 'This venue is not linked to a place yet.',
  entity_not_active: 'This venue profile is not active.',
  entity_not_found: 'Venue not found.',
  not_venue_owner: 'Only the venue owner can edit this profile.',
};
const PROFILE_REFUSALS = {
  not_authenticated: 'Sign in to claim this profile.',
  entity_already_claimed: 'This profile is already claimed.',
  entity_type_not_claimable: 'This profile type cannot be claimed here.',
  venue_not_linked: 'This venue is not linked to a place yet.',
  organizer_not_linked: 'This organizer is not linked yet.',
  entity_not_active: 'This profile is not active.',
  entity_not_found: 'Profile not found.',
  not_venue_owner: 'Only the profile owner can edit this.',
  not_entity_owner: 'Only the profile owner can edit this.',
  blocked_by_policy: 'Some of these words are not allowed here.',
};

export function isClaimableProfileEntityType(type: PublicEntityType): boolean {
  return ['venue', 'organizer', 'promoter', 'artist'].includes(type);
}

export function isEditableProfessionalEntityType(type: PublicEntityType): boolean {
  return isClaimableProfileEntityType(type) || isCuratorEntityType(type);
}

/** Asks staff for the venue's profile. Nothing changes hands before they approve. */
export function requestVenueClaim(claim: {
  entityId: string;
  businessEmail?: string;
  businessPhone?: string;
  websiteUrl?: string;
  evidenceNote?: string;
}): Promise<BackendResult<string>> {
  return callProfileProcedure({
    action: 'requestVenueClaim',
    refusals: VENUE_REFUSALS,
    fallback: 'Could not submit this claim.',
    call: (client) =>
      client.rpc('request_venue_claim', {
        p_entity_id: claim.entityId,
        p_business_email: claim.businessEmail ?? null,
        p_business_phone: claim.businessPhone ?? null,
        p_website_url: claim.websiteUrl ?? null,
        p_evidence_note: claim.evidenceNote ?? null,
      }),
  });
}

/** The member's latest claim of the venue. */
export async function fetchMyVenueClaimStatus(
  entityId: string,
): Promise<BackendResult<VenueClaimRecord | null>> {
  const read = await beginMemberRead({ feature: 'professional', action: 'fetchMyVenueClaimStatus' });
  if (!read.ok) return read;

  const { client, fail } = read.data;
  const { data, error } = await client
    .from('entity_claims')
    .select('id, status')
    .eq('public_entity_id', entityId)
    .order('created_at', { ascending: false })
    .limit(1)
    .maybeSingle();
  if (error) return fail.fromDatabase(error);
  const status = readOneOf(data?.status, VENUE_CLAIM_STATUSES);
  return createBackendSuccess(data && status && { id: data.id, status });
}

/** An organization or person is claimed for the work of a curator. */
export function isCuratorEntityType(type: PublicEntityType): boolean {
  return type === 'organization' || type === 'person';
}

function claimProcedureFor(type: PublicEntityType) {
  if (type === 'artist') return 'claim_artist_entity';
  return isCuratorEntityType(type) ? 'claim_curator_entity' : 'claim_organizer_entity';
}

/** Asks staff for a profile. A venue has a form of its own. */
export function claimPublicEntityProfile(
  entityId: string,
  entityType: PublicEntityType,
): Promise<BackendResult<string>> {
  if (entityType === 'venue') return requestVenueClaim({ entityId });
  return callProfileProcedure({
    action: 'claimPublicEntityProfile',
    refusals: PROFILE_REFUSALS,
    fallback: 'Could not claim this profile.',
    call: (client) => client.rpc(claimProcedureFor(entityType), { p_entity_id: entityId }),
  });
}

export type EntityProfileEdit = {
  entityId: string;
  bio?: string;
  avatarUrl?: string;
  coverUrl?: string;
  websiteUrl?: string;
  instagramUrl?: string;
  opportunityStatus?: EntityOpportunityStatus;
  lookingFor?: string[];
  opportunityTypes?: string[];
  opportunityCities?: string[];
  opportunityDescription?: string;
};

/** Writes the whole form: what is left out is emptied. */
export function updateMyClaimedEntityProfile(edit: EntityProfileEdit): Promise<BackendResult<string>> {
  return callProfileProcedure({
    action: 'updateMyClaimedEntityProfile',
    refusals: PROFILE_REFUSALS,
    fallback: 'Could not update profile.',
    call: (client) =>
      client.rpc('update_my_entity_collaboration_profile', {
        p_entity_id: edit.entityId,
        p_bio: edit.bio,
        p_avatar_url: edit.avatarUrl,
        p_cover_url: edit.coverUrl,
        p_website_url: edit.websiteUrl,
        p_instagram_url: edit.instagramUrl,
        p_opportunity_status: edit.opportunityStatus,
        p_looking_for: edit.lookingFor,
        p_opportunity_types: edit.opportunityTypes,
        p_opportunity_cities: edit.opportunityCities,
        p_opportunity_description: edit.opportunityDescription,
      }),
  });
}
