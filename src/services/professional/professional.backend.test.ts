/*
 * Checks how a member's professional identities are put together, and which credited events a
 * profile shows and a member can manage. The fixtures are mostly written through the service
 * client, while the functions under test run for the member who has just signed in. Each test
 * therefore signs in first and uses that member's id in its rows.
 */
import { setUpApp } from '@dev/testing/appBackend';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import type { TablesInsert } from '@/core/backend/database.generated';
import { buildAvailableIdentities } from '@/domain/professional/professionalIdentities';

import { fetchEntityCreditedEvents, fetchManageableCreditedEventIds } from './creditedEvents';
import { fetchBridgedOrganizerMemberships } from './organizerMemberships';
import { fetchMyPromoterEntity } from './promoterProfile';

const app = setUpApp();
/**
 * Looked up on each call instead of once at load, so the helpers use the backend that `app` holds
 * at that moment.
 */
const service = () => app.backend.service();

/**
 * `throwOnError` makes a failed insert stop the test here, not later at an expectation that would
 * seem unrelated.
 */
async function createEntity(entity: TablesInsert<'public_entities'>): Promise<string> {
  const { data } = await service()
    .from('public_entities')
    .insert(entity)
    .select('id')
    .single()
    .throwOnError();
  return data.id;
}

/**
 * With `entityType`, the organizer's entity is changed to that type. Without it, the entity is
 * deleted, which leaves an organizer that has no public profile. The membership sets no status, so
 * the tests rely on the default being active.
 */
async function createOrganizer(name: string, userId: string, entityType?: string): Promise<void> {
  const { data } = await service().from('organizers').insert({ name }).select('id').single().throwOnError();
  await service()
    .from('organizer_memberships')
    .insert({ organizer_id: data.id, user_id: userId })
    .throwOnError();
  // The backend has created an entity with the organizer's id.
  const entity = service().from('public_entities');
  await (
    entityType
      ? entity.update({ entity_type: entityType }).eq('id', data.id)
      : entity.delete().eq('id', data.id)
  ).throwOnError();
}

test('a member can act as their promoter profile and as the organizers they work for, and a failed read is reported', async () => {
  const member = await app.signInNewMember();
  // Having no promoter profile is a successful null, which the offline check at the end tells
  // apart from a failed read.
  expect(await fetchMyPromoterEntity()).toMatchObject({ ok: true, data: null });

  // The spaces around the name are deliberate: the expected label below has none.
  await createEntity({
    name: ' Ana Presents ',
    entity_type: 'promoter',
    claimed_by_user_id: member.id,
    source_name: 'self_serve_promoter_claim',
  });
  await createOrganizer('Night Shift', member.id, 'organizer');
  await createOrganizer('Without a page', member.id);
  await createOrganizer('The Cellar', member.id, 'venue');

  const promoter = await fetchMyPromoterEntity();
  const own = await fetchBridgedOrganizerMemberships();
  if (!promoter.ok || !own.ok) throw new Error('A read failed');
  // All three memberships come back, but only "Night Shift" joins the promoter as an identity.
  // "Without a page" has no entity, and "The Cellar" has the type 'venue'.
  expect(own.data.memberships).toHaveLength(3);
  expect(buildAvailableIdentities(promoter.data, own.data.bridged)).toMatchObject([
    { label: 'Ana Presents', entityType: 'promoter' },
    { label: 'Night Shift', entityType: 'organizer' },
  ]);

  app.goOffline();
  expect([await fetchMyPromoterEntity(), await fetchBridgedOrganizerMemberships()]).toMatchObject([
    { ok: false },
    { ok: false },
  ]);
});

test('a profile shows the events that it hosts, and a member can manage only those that they created or co-host with permissions', async () => {
  const member = await app.signInNewMember();
  const entityId = await createEntity({ name: 'Night Shift', entity_type: 'organizer' });
  // Only `later` is created by the member. The start times are out of order on purpose, so the
  // expected order below can't come from the order of insertion.
  const [later, soon, past, trusted, invited, cancelled, played] = await Promise.all([
    insertEvent(app.backend, { starts_at: hoursFromNow(48), created_by: member.id }),
    insertEvent(app.backend, { starts_at: hoursFromNow(2) }),
    insertEvent(app.backend, { starts_at: hoursFromNow(-48) }),
    insertEvent(app.backend, { starts_at: hoursFromNow(72) }),
    insertEvent(app.backend, { starts_at: hoursFromNow(96) }),
    insertEvent(app.backend, { status: 'cancelled' }),
    insertEvent(app.backend),
  ]);
  const credit = (event_id: string, role: string) => ({ event_id, public_entity_id: entityId, role });
  // `soon` is credited twice, as organizer and as promoter, but must be listed once. `cancelled`
  // has a hosting credit and `played` has only an artist credit, and neither may appear.
  await service()
    .from('event_entities')
    .insert([
      ...[later, soon, past, trusted, invited, cancelled].map((id) => credit(id, 'organizer')),
      credit(soon, 'promoter'),
      credit(played, 'artist'),
    ])
    .throwOnError();
  // Both host rows share these values. For `invited`, the later `invite_status` overrides the
  // spread one, so the permission is there but the invitation is still pending.
  const host = { user_id: member.id, can_manage_guests: true, invite_status: 'accepted' };
  await service()
    .from('event_hosts')
    .insert([
      { ...host, event_id: trusted },
      { ...host, event_id: invited, invite_status: 'pending' },
    ])
    .throwOnError();

  const credited = await fetchEntityCreditedEvents(entityId);
  if (!credited.ok) throw new Error('The read failed');
  const ids = credited.data.map(({ eventId }) => eventId);
  // Upcoming events come first by start time, at 2, 48, 72 and 96 hours from now, and the past one
  // follows.
  expect(ids).toEqual([soon, later, trusted, invited, past]);
  // The extra 'local' and the repeated `soon` check that an id that isn't a UUID and a duplicate
  // don't break the read. The member created `later` and is an accepted host of `trusted`, whereas
  // `invited` is left out because its invitation is pending.
  expect(await fetchManageableCreditedEventIds([...ids, 'local', soon])).toMatchObject({
    ok: true,
    data: [later, trusted],
  });
});
