/*
 * Reads the credits of one event and shapes them for the roles a page shows. The exported
 * functions get their rows from readCredits, which picks the wanted roles out of one result of
 * readAllCredits. Calls for the same event share that read while it is running. Each function then
 * applies its own rules about status, type and order.
 */
import { createInFlight } from '@/core/async/inFlight';
import { getAuthAccountGeneration } from '@/core/session/sessionStore';
import { isUuid } from '@/core/text/uuid';
import { uniqueBy } from '@/core/values/lists';
import type {
  EventArtistCredit,
  EventCuratorLink,
  EventEntityRef,
  EventHostingCredit,
  EventOrganizerCredit,
} from '@/domain/entities/eventCredits';
import { asPublicEntityType } from '@/domain/entities/publicEntity';
import { HOSTING_CREDIT_ROLES } from '@/domain/professional/creditedEvent';

import { lookupPublicEntityId } from './entityIds';
import { readOrReject } from './readOrEmpty';

const CREDIT_COLUMNS =
  'role, billing_order, performance_role, attribution_type, organizer_role, entity:public_entities!inner(id, name, avatar_url, is_verified, entity_type, status, claimed_by_user_id)';

/**
 * A database error rejects because of throwOnError, so null can only mean that there is no client.
 */
function readAllCredits(eventId: string) {
  return readOrReject(null, async (client) => {
    const credits = client.from('event_entities').select(CREDIT_COLUMNS).eq('event_id', eventId);
    return (await credits.throwOnError()).data;
  });
}

const toEntityRef = (entity: {
  id: string;
  name: string;
  avatar_url: string | null;
  claimed_by_user_id: string | null;
}): EventEntityRef => ({
  entityId: entity.id,
  name: entity.name,
  avatarUrl: entity.avatar_url,
  claimedByUserId: entity.claimed_by_user_id,
});

const reads = createInFlight<Awaited<ReturnType<typeof readAllCredits>>>();

/** An event's page needs all roles at once, so they share one read. */
async function readCredits(eventId: string, ...roles: string[]) {
  if (!isUuid(eventId)) return [];
  // The account generation is part of the key, so a call made after it changes doesn't join a read
  // that began before.
  const credits = await reads.run(`${getAuthAccountGeneration()}:${eventId}`, () => readAllCredits(eventId));
  // The filter builds a new array, so a caller can sort its result without disturbing others that
  // wait for the same read.
  return credits?.filter(({ role }) => roles.includes(role)) ?? [];
}

/**
 * Puts artists without a billing order last: orders 2, null and 1 become 1, 2 and null. Equal
 * ranks fall back to the name.
 */
const billingRank = (artist: EventArtistCredit) => artist.billingOrder ?? Number.MAX_SAFE_INTEGER;

export async function fetchArtistsForEvent(eventId: string): Promise<EventArtistCredit[]> {
  const credits = await readCredits(eventId, 'artist');
  return credits
    .filter(({ entity }) => entity.status === 'active')
    .map(({ entity, billing_order, performance_role }) => ({
      ...toEntityRef(entity),
      isVerified: entity.is_verified,
      billingOrder: billing_order,
      performanceRole: performance_role,
    }))
    .sort((a, b) => billingRank(a) - billingRank(b) || a.name.localeCompare(b.name));
}

export async function fetchVenueForEvent(eventId: string): Promise<EventEntityRef | null> {
  const [credit] = await readCredits(eventId, 'venue');
  // Without a venue credit the type is undefined, which fails the comparison and gives null as
  // well.
  const isActiveVenue = credit?.entity.entity_type === 'venue' && credit.entity.status === 'active';
  return isActiveVenue ? toEntityRef(credit.entity) : null;
}

/**
 * Doesn't look at the status, so an inactive series is returned too.
 */
export async function fetchSeriesForEvent(eventId: string): Promise<EventEntityRef | null> {
  const [credit] = await readCredits(eventId, 'series');
  return credit ? toEntityRef(credit.entity) : null;
}

export async function fetchCuratorForEvent(eventId: string): Promise<EventCuratorLink | null> {
  const [credit] = await readCredits(eventId, 'curator');
  if (!credit) return null;
  // A missing or unknown type is shown as an organization.
  const entityType = asPublicEntityType(credit.entity.entity_type) ?? 'organization';
  return { ...toEntityRef(credit.entity), entityType, attributionType: credit.attribution_type };
}

export async function fetchHostingProfilesForEvent(eventId: string): Promise<EventHostingCredit[]> {
  const credits = await readCredits(eventId, ...HOSTING_CREDIT_ROLES);
  // For the role 'organizer' the more exact organizer_role is used. For other hosting roles the
  // role itself takes its place.
  const profiles = credits
    .filter(({ entity }) => entity.status === 'active')
    .map(({ entity, role, organizer_role }) => ({
      ...toEntityRef(entity),
      entityType: asPublicEntityType(entity.entity_type) ?? 'organizer',
      organizerRole: role === 'organizer' ? organizer_role : role,
    }));
  // An entity can host an event in several roles but is listed once.
  return uniqueBy(profiles, ({ entityId }) => entityId);
}

export async function fetchOrganizerCreditForEvent(
  eventId: string,
  canonicalOrganizerId: string,
): Promise<EventOrganizerCredit | null> {
  if (!isUuid(canonicalOrganizerId)) return null;
  // Credits hold public entity ids, so the canonical organizer id has to be translated before they
  // can be compared. Neither request needs the other's answer, so they run together.
  const [entityId, credits] = await Promise.all([
    lookupPublicEntityId({ entityType: 'organizer', name: '', canonicalId: canonicalOrganizerId }),
    readCredits(eventId, 'organizer'),
  ]);
  // If the look-up finds no entity, no credit matches null and the result is null.
  const credit = credits.find(({ entity }) => entity.id === entityId);
  return credit ? { organizerRole: credit.organizer_role } : null;
}
