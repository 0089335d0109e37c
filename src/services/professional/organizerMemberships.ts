/*
 * Reads the member's active organizer memberships and pairs them with the organizers' public
 * profiles. The memberships are loaded first, then the profiles for their organizer ids, and the
 * two are joined in memory through a map keyed by organizer id. The plain list of memberships can
 * also be fetched alone.
 */
import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isOneOf } from '@/core/values/read';
import {
  type BridgedOrganizerMembership,
  ORGANIZER_PROFILE_TYPES,
  type OrganizerMembership,
  type OrganizerPublicProfile,
} from '@/domain/professional/professionalIdentities';

const label = (action: string) => ({ feature: 'professional', action });

/**
 * Sorted by creation time, oldest first. `fetchBridgedOrganizerMemberships` keeps this order in
 * both of its lists.
 */
export async function fetchMyOrganizerMemberships(): Promise<BackendResult<OrganizerMembership[]>> {
  const read = await beginMemberRead(label('fetchMyOrganizerMemberships'));
  if (!read.ok) return read;

  const { client, userId, fail } = read.data;
  const { data, error } = await client
    .from('organizer_memberships')
    .select('id, organizer_id, role, status, organizer:organizers(name)')
    .match({ user_id: userId, status: 'active' })
    .order('created_at');
  if (error) return fail.fromDatabase(error);
  return createBackendSuccess(
    data.map(({ id, organizer_id: organizerId, role, status, organizer }) => ({
      id,
      organizerId,
      organizerName: organizer?.name ?? null,
      role,
      status,
    })),
  );
}

/**
 * An organizer without a fitting profile has no entry in the map, which isn't an error. If several
 * of an organizer's links fit, the last row read wins.
 */
async function fetchOrganizerPublicProfiles(
  organizerIds: string[],
): Promise<BackendResult<Map<string, OrganizerPublicProfile>>> {
  const read = await beginMemberRead(label('fetchOrganizerPublicProfiles'));
  if (!read.ok) return read;

  const { client, fail } = read.data;
  const { data, error } = await client
    .from('organizer_public_entities')
    .select('organizer_id, entity:public_entities(id, name, entity_type, is_verified, source_name)')
    .in('organizer_id', organizerIds);
  if (error) return fail.fromDatabase(error);

  const profiles = new Map<string, OrganizerPublicProfile>();
  for (const { organizer_id: organizerId, entity } of data) {
    const entityType = entity?.entity_type;
    // This also catches a link whose entity is missing: its type is undefined, which isn't in the
    // list. The destructuring below can therefore rely on `entity` being there.
    if (!isOneOf(entityType, ORGANIZER_PROFILE_TYPES)) continue;
    const { id: entityId, name, is_verified: isVerified, source_name: sourceName } = entity;
    profiles.set(organizerId, { entityId, entityType, name, isVerified, sourceName });
  }
  return createBackendSuccess(profiles);
}

/** `bridged` contains the memberships whose organizer has a public profile. */
export async function fetchBridgedOrganizerMemberships(): Promise<
  BackendResult<{ memberships: OrganizerMembership[]; bridged: BridgedOrganizerMembership[] }>
> {
  const own = await fetchMyOrganizerMemberships();
  if (!own.ok) return own;
  const memberships = own.data;
  // With no organizer ids there is nothing to look up, so the second query is skipped.
  if (memberships.length === 0) return createBackendSuccess({ memberships, bridged: [] });

  const profiles = await fetchOrganizerPublicProfiles(memberships.map(({ organizerId }) => organizerId));
  if (!profiles.ok) return profiles;
  // Pairs and filters in one pass. Three memberships of which two have a profile give two pairs,
  // while `memberships` still holds all three, so a caller can tell that one has no public
  // profile.
  const bridged = memberships.flatMap((membership) => {
    const profile = profiles.data.get(membership.organizerId);
    return profile ? [{ membership, profile }] : [];
  });
  return createBackendSuccess({ memberships, bridged });
}
