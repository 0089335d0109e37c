/*
 * Covers the ways in which a member gets to act for an organization: finding its profile, adding a
 * new one, claiming it or asking for access to its organizer. Adding and claiming go through
 * `callProfileProcedure` with one shared refusal table. An access request is instead inserted
 * directly, after checks on the organizer link and the current membership.
 * `fetchMyOrganizerClaims` reads those requests back and compares the approved ones with the
 * active memberships.
 */
import { isUniqueViolation } from '@/core/backend/databaseErrors';
import { containsPattern } from '@/core/backend/filters';
import { createClientMutationId } from '@/core/backend/mutationId';
import { beginMemberRead, beginRead, beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { trimToNull } from '@/core/text/trim';
import { ORGANIZER_PROFILE_TYPES } from '@/domain/professional/professionalIdentities';
import { NAME_REFUSALS } from '@/domain/profile/nameRefusals';

import { callProfileProcedure, withSignInText } from './profileProcedures';

/**
 * Counted after trimming, so " a " has length 1 and gives an empty list without a request.
 */
const MIN_QUERY_LENGTH = 2;
const MAX_RESULTS = 20;

export type OrganizationSearchResult = {
  id: string;
  name: string;
  entityType: string;
  cityName: string | null;
  isClaimed: boolean;
};

export type OrganizerClaim = {
  id: string;
  organizerId: string;
  organizerName: string | null;
  status: string;
  createdAt: string;
};

/**
 * Used for both adding and claiming an organization. `NAME_REFUSALS` comes last, so its wording
 * would win if it shared a code with the entries above.
 */
const REFUSALS = {
  not_authenticated: 'professional.refusals.signIn',
  entity_already_exists: 'professional.refusals.organizationExists',
  entity_awaits_review: 'professional.refusals.organizationAwaitsReview',
  canonical_organizer_already_exists: 'professional.refusals.organizationInDirectory',
  entity_name_required: 'professional.refusals.organizationName',
  not_entitled: 'professional.refusals.pilotOnly',
  entity_already_claimed: 'professional.refusals.organizationClaimed',
  entity_type_not_claimable: 'professional.refusals.notClaimableHere',
  entity_not_active: 'professional.refusals.organizationNotActive',
  entity_not_found: 'professional.refusals.organizationNotFound',
  ...NAME_REFUSALS,
} as const;

export async function searchOrganizationEntities(
  query: string,
): Promise<BackendResult<OrganizationSearchResult[]>> {
  const name = query.trim();
  if (name.length < MIN_QUERY_LENGTH) return createBackendSuccess([]);
  const read = beginRead({ feature: 'professional', action: 'searchOrganizationEntities' });
  if (!read.ok) return read;

  const { client, fail } = read.data;
  const { data, error } = await client
    .from('public_entities')
    .select('id, name, entityType:entity_type, cityName:city_name, isClaimed:is_claimed')
    .in('entity_type', ORGANIZER_PROFILE_TYPES)
    .eq('status', 'active')
    .ilike('name', containsPattern(name))
    .order('name')
    .limit(MAX_RESULTS);
  if (error) return fail.fromDatabase(error, { userMessage: 'professional.refusals.searchFailed' });
  // Turns `is_claimed` into a strict boolean, so a null counts as not claimed.
  return createBackendSuccess(data.map((row) => ({ ...row, isClaimed: row.isClaimed === true })));
}

/** Other members see the organization only after staff have approved it. A retry must pass the same id. */
export function requestNewOrganizationEntity({
  id = createClientMutationId(),
  ...organization
}: {
  id?: string;
  name: string;
  cityName?: string;
  websiteUrl?: string;
  instagramUrl?: string;
}): Promise<BackendResult<string>> {
  return callProfileProcedure({
    action: 'requestNewOrganizationEntity',
    refusals: REFUSALS,
    fallback: 'professional.refusals.addOrganizationFailed',
    // The name is trimmed but not checked here: "  " goes out as an empty string, and
    // `entity_name_required` has a message in case the database refuses it. The id comes from the
    // caller or from the default, so it is known before the entity exists.
    call: (client) =>
      client.rpc('request_new_organization_entity', {
        p_name: organization.name.trim(),
        p_city_name: trimToNull(organization.cityName),
        p_website_url: trimToNull(organization.websiteUrl),
        p_instagram_url: trimToNull(organization.instagramUrl),
        p_entity_id: id,
      }),
  });
}

/**
 * `claimPublicEntityProfile` calls the same procedure for organizers and promoters. The difference
 * here is the refusal table, which speaks of organizations.
 */
export function claimOrganizationEntity(entityId: string): Promise<BackendResult<string>> {
  return callProfileProcedure({
    action: 'claimOrganizationEntity',
    refusals: REFUSALS,
    fallback: 'professional.refusals.claimFailed',
    call: (client) => client.rpc('claim_organizer_entity', { p_entity_id: entityId }),
  });
}

/** A new request replaces the pending one. */
export async function requestOrganizerMembershipAccess(
  entityId: string,
  evidence: string,
): Promise<BackendResult<string>> {
  const write = await beginWrite({
    feature: 'professional',
    action: 'requestOrganizerMembershipAccess',
    kind: 'create',
  });
  if (!write.ok) return withSignInText(write, 'professional.refusals.signInForAccess');

  const { client, userId, account, fail } = write.data;
  // Requests and memberships belong to an organizer, not to its public entity, so the entity id
  // must first be exchanged for the organizer's. Without a link there is no organizer to ask, and
  // the request ends here.
  const { data: link, error: linkError } = await client
    .from('organizer_public_entities')
    .select('organizer_id')
    .eq('public_entity_id', entityId)
    .maybeSingle();
  if (linkError)
    return fail.fromDatabase(linkError, { userMessage: 'professional.refusals.requestsUnknown' });
  if (!link)
    return fail.notFound('organizer_not_linked', {
      userMessage: 'professional.refusals.noAccessRequests',
    });

  // Shared by the membership check and the insert, so that both concern the same organizer.
  const organizer = { organizer_id: link.organizer_id };
  // If an approved access was removed, the member may request it again.
  const membership = await client
    .from('organizer_memberships')
    .select('id')
    .match({ ...organizer, user_id: userId, status: 'active' })
    .maybeSingle();
  // A failed check stops the request, because otherwise a member who already has access could send
  // another one.
  if (membership.error)
    return fail.fromDatabase(membership.error, { userMessage: 'professional.refusals.requestsUnknown' });
  if (membership.data)
    return fail.invalid('request_already_approved', {
      userMessage: 'professional.refusals.requestApproved',
    });
  // Two queries have been awaited since the write began. The insert below names the user id from
  // that start, so it must not go out if another account has taken over since.
  if (!account.isCurrent()) return fail.accountChanged();

  // The new row isn't read back, so on success the caller gets the entity id that it passed in,
  // not the id of the request.
  const { error: refusal } = await client.from('organizer_claims').insert({
    ...organizer,
    claimant_user_id: userId,
    evidence_note: trimToNull(evidence),
  });
  // A unique violation means that the member has just sent the same request, for example from another device. So this
  // counts as a success.
  if (!refusal || isUniqueViolation(refusal)) return createBackendSuccess(entityId);
  return fail.fromDatabase(refusal, { userMessage: 'professional.refusals.requestFailed' });
}

/** Leaves out approved requests if the member no longer has access. */
export async function fetchMyOrganizerClaims(): Promise<BackendResult<OrganizerClaim[]>> {
  const read = await beginMemberRead({ feature: 'professional', action: 'fetchMyOrganizerClaims' });
  if (!read.ok) return read;

  const { client, userId, fail } = read.data;
  // The memberships are needed only to judge the approved requests, but without them a lost access
  // couldn't be told from a current one. That is why an error in either query fails the whole
  // read.
  const [claims, memberships] = await Promise.all([
    client
      .from('organizer_claims')
      .select('id, organizerId:organizer_id, status, createdAt:created_at, organizer:organizers(name)')
      .eq('claimant_user_id', userId)
      .order('created_at', { ascending: false }),
    client.from('organizer_memberships').select('organizer_id').match({ user_id: userId, status: 'active' }),
  ]);
  if (claims.error) return fail.fromDatabase(claims.error);
  if (memberships.error) return fail.fromDatabase(memberships.error);
  const active = memberships.data.map(({ organizer_id }) => organizer_id);
  // If the only active membership is for organizer B, an approved request for organizer A is
  // dropped, while a pending or rejected one for A stays.
  const current = claims.data.filter(
    ({ status, organizerId }) => status !== 'approved' || active.includes(organizerId),
  );
  // The joined organizer is reduced to its name, which is null when no organizer came back with
  // the request.
  return createBackendSuccess(
    current.map(({ organizer, ...claim }) => ({ ...claim, organizerName: organizer?.name ?? null })),
  );
}
