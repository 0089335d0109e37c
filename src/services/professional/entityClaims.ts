/*
 * Lets a member claim a public entity, follow their claims and edit a profile they have claimed.
 * The changes made here go through `callProfileProcedure` with a table from refusal codes to
 * message keys, whereas the two fetches read `entity_claims` directly. `claimPublicEntityProfile`
 * picks the way to claim by entity type. A successful edit is passed to subscribers through an
 * emitter shared by the whole module.
 */
import { createEmitter } from '@/core/async/emitter';
import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isOneOf, readOneOf } from '@/core/values/read';
import type {
  EntityLookingFor,
  EntityOpportunityStatus,
  EntityOpportunityType,
} from '@/domain/entities/entityOpportunities';
import type { PublicEntityType } from '@/domain/entities/publicEntity';
import { claimCuratorEntity } from '@/services/curated/curatorProfile';

import { callProfileProcedure } from './profileProcedures';

/**
 * This list is both the runtime check in `fetchMyVenueClaimStatus` and the source of the `status`
 * type, so a status added here reaches both.
 */
const VENUE_CLAIM_STATUSES = ['pending', 'verified', 'approved', 'rejected'] as const;
export type VenueClaimRecord = { id: string; status: (typeof VENUE_CLAIM_STATUSES)[number] };

/**
 * The query applies this limit before approved claims on lost profiles are filtered out, so the
 * final list can be shorter even if the member has more than 50 claims.
 */
const MAX_CLAIMS = 50;
export type ProfileClaim = { id: string; status: string; createdAt: string; name: string | null };

const VENUE_REFUSALS = {
  not_authenticated: 'professional.refusals.signInToClaimVenue',
  entity_already_claimed: 'professional.refusals.venueClaimed',
  entity_type_not_claimable: 'professional.refusals.notAVenue',
  venue_not_linked: 'professional.refusals.venueNotLinked',
  entity_not_active: 'professional.refusals.venueNotActive',
  entity_not_found: 'professional.refusals.venueNotFound',
  not_venue_owner: 'professional.refusals.notVenueOwner',
} as const;
/**
 * Covers each code of the venue table, but words most of them for profiles in general.
 * `not_venue_owner` and `not_entity_owner` share one message. Both direct claims and profile
 * updates use this table.
 */
const PROFILE_REFUSALS = {
  not_authenticated: 'professional.refusals.signInToClaimProfile',
  entity_already_claimed: 'professional.refusals.profileClaimed',
  entity_type_not_claimable: 'professional.refusals.typeNotClaimable',
  venue_not_linked: 'professional.refusals.venueNotLinked',
  organizer_not_linked: 'professional.refusals.organizerNotLinked',
  entity_not_active: 'professional.refusals.profileNotActive',
  entity_not_found: 'professional.refusals.profileNotFound',
  not_venue_owner: 'professional.refusals.notProfileOwner',
  not_entity_owner: 'professional.refusals.notProfileOwner',
  blocked_by_policy: 'professional.refusals.words',
} as const;

/**
 * Says no to 'organization' and 'person', although `claimPublicEntityProfile` accepts them: those
 * are claimed through the curator route.
 */
export function isClaimableProfileEntityType(type: PublicEntityType): boolean {
  return ['venue', 'organizer', 'promoter', 'artist'].includes(type);
}

/**
 * Widens the claimable types by the curator types, so 'organization' can be edited even though the
 * check above returns false for it.
 */
export function isEditableProfessionalEntityType(type: PublicEntityType): boolean {
  return isClaimableProfileEntityType(type) || isCuratorEntityType(type);
}

/** Nothing changes until staff approve the claim. */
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
    fallback: 'professional.refusals.claimFailed',
    // Details that are left out go as explicit nulls. This differs from the profile update below,
    // where a missing field is not sent.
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

/**
 * Looks only at the newest claim on the entity, so an old rejection doesn't hide a later pending
 * request.
 */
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
  // Null stands for no claim at all, and also for a claim whose status `readOneOf` doesn't accept.
  const status = readOneOf(data?.status, VENUE_CLAIM_STATUSES);
  return createBackendSuccess(data && status && { id: data.id, status });
}

/** Leaves out approved claims if the member no longer owns the profile. */
export async function fetchMyProfileClaims(): Promise<BackendResult<ProfileClaim[]>> {
  const read = await beginMemberRead({ feature: 'professional', action: 'fetchMyProfileClaims' });
  if (!read.ok) return read;

  const { client, userId, fail } = read.data;
  const { data, error } = await client
    .from('entity_claims')
    .select(
      'id, status, createdAt:created_at, proposed_name, entity:public_entities(name, claimed_by_user_id)',
    )
    .order('created_at', { ascending: false })
    .limit(MAX_CLAIMS);
  if (error) return fail.fromDatabase(error);
  // Ownership matters only for 'verified' and 'approved'. A pending or rejected claim stays in the
  // list whoever owns the profile. An approved claim whose entity wasn't returned is dropped,
  // because undefined doesn't equal the user id.
  const current = data.filter(
    ({ status, entity }) =>
      !isOneOf(status, ['verified', 'approved']) || entity?.claimed_by_user_id === userId,
  );
  // The entity's current name wins. The proposed name fills in when no entity or no name came back
  // with the claim.
  return createBackendSuccess(
    current.map(({ entity, proposed_name, ...claim }) => ({ ...claim, name: entity?.name ?? proposed_name })),
  );
}

/** Whether claiming an entity of this type includes the right to curate. */
export function isCuratorEntityType(type: PublicEntityType): boolean {
  return type === 'organization' || type === 'person';
}

/**
 * Venues branch off first and become a request with nothing but the entity id, so no contact
 * details or evidence go with it. Curator types follow. Of the rest, 'artist' has its own
 * procedure, while the others, such as 'promoter', use the organizer one.
 */
export function claimPublicEntityProfile(
  entityId: string,
  entityType: PublicEntityType,
): Promise<BackendResult<string>> {
  if (entityType === 'venue') return requestVenueClaim({ entityId });
  if (isCuratorEntityType(entityType)) return claimCuratorEntity(entityId);
  return callProfileProcedure({
    action: 'claimPublicEntityProfile',
    refusals: PROFILE_REFUSALS,
    fallback: 'professional.refusals.profileClaimFailed',
    call: (client) =>
      client.rpc(entityType === 'artist' ? 'claim_artist_entity' : 'claim_organizer_entity', {
        p_entity_id: entityId,
      }),
  });
}

/**
 * Besides being the input of the update, this is what subscribers receive. They must treat an
 * undefined field as unchanged, not as cleared.
 */
export type EntityProfileEdit = {
  entityId: string;
  bio?: string;
  avatarUrl?: string;
  coverUrl?: string;
  websiteUrl?: string;
  instagramUrl?: string;
  opportunityStatus?: EntityOpportunityStatus;
  lookingFor?: EntityLookingFor[];
  opportunityTypes?: EntityOpportunityType[];
  opportunityCities?: string[];
  opportunityDescription?: string;
};

/**
 * Only `subscribe` is exported, so other modules can listen but can't announce a save themselves.
 */
const profileSaves = createEmitter<EntityProfileEdit>();
export const onEntityProfileSaved = profileSaves.subscribe;

/** Fields that are left out stay the same. */
export async function updateMyClaimedEntityProfile(edit: EntityProfileEdit): Promise<BackendResult<string>> {
  const result = await callProfileProcedure({
    action: 'updateMyClaimedEntityProfile',
    refusals: PROFILE_REFUSALS,
    fallback: 'professional.refusals.updateFailed',
    // Undefined arguments disappear when the request is turned into JSON, which is how a left-out
    // field stays untouched. An edit with just `entityId` and a `bio` of '' sends two arguments,
    // and the empty text is one of them.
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
  // Emits only after the procedure has succeeded, so listeners never show a refused edit. They get
  // the values as the caller passed them, not a row read back from the database.
  if (result.ok) profileSaves.emit(edit);
  return result;
}
