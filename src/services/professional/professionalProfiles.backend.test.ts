import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import {
  recordEntityProfileView,
  recordEventTicketClick,
  recordEventView,
} from '@/services/entities/audienceSignals';
import { beginPublicationAttempt, withdrawPublication } from '@/services/pulse/content/publications';

import { fetchMyEditableProfile } from './editableProfile';
import { fetchEntityAnalytics, fetchEntityEventAnalytics } from './entityAnalytics';
import {
  claimPublicEntityProfile,
  fetchMyProfileClaims,
  fetchMyVenueClaimStatus,
  requestVenueClaim,
  updateMyClaimedEntityProfile,
} from './entityClaims';
import { fetchCreditedEntityIds, linkPublishedEventToChosenEntity } from './eventCredit';
import {
  fetchMyOrganizerClaims,
  requestNewOrganizationEntity,
  requestOrganizerMembershipAccess,
  searchOrganizationEntities,
} from './organizationClaims';
import { fetchAuthorizedProfessionalHomes } from './professionalHomes';
import { claimMyPromoterEntity } from './promoterProfile';
import { fetchPublishedUpdatesForFollowedEntities, publishPromoterUpdate } from './promoterUpdates';
import { fetchVenuePromoAccess, submitVenuePromoAccessRequest } from './venuePromoAccess';

const app = setUpApp();
const sql = (text: string, values: unknown[] = []) => app.backend.sql(text, values);
const refusal = (userMessage: string) => ({ ok: false, error: { userMessage } });

async function listRecord(table: 'organizers' | 'watch_places', name: string): Promise<string> {
  const [row] = await sql(`insert into ${table} (name) values ($1) returning id`, [name]);
  return String(row?.id);
}

test('a member owns a venue only after staff have approved the claim, and the approval is listed while the member owns it', async () => {
  const venue = await listRecord('watch_places', 'Copper Club');
  const edit = { entityId: venue, bio: 'Late sets', websiteUrl: 'https://copper.example' };
  const owner = await app.signInNewMember();

  expect(await requestVenueClaim({ entityId: venue, evidenceNote: 'I run it' })).toMatchObject({ ok: true });
  expect(await requestVenueClaim({ entityId: venue })).toMatchObject({ ok: true });
  expect(await fetchMyVenueClaimStatus(venue)).toMatchObject({ data: { status: 'pending' } });
  expect(await updateMyClaimedEntityProfile(edit)).toMatchObject(
    refusal('Only the profile owner can edit this.'),
  );

  await sql(`update entity_claims set status = 'approved' where public_entity_id = $1`, [venue]);
  expect(await updateMyClaimedEntityProfile(edit)).toMatchObject({ ok: true });
  expect(await fetchMyEditableProfile('venue', 'copper-club')).toMatchObject({ data: { bio: 'Late sets' } });
  expect(await updateMyClaimedEntityProfile({ ...edit, websiteUrl: 'javascript:alert(1)' })).toMatchObject(
    refusal('Enter a link that starts with https://'),
  );
  expect(await fetchMyProfileClaims()).toMatchObject({ data: [{ name: 'Copper Club', status: 'approved' }] });
  await sql('update public_entities set claimed_by_user_id = null where id = $1', [venue]);
  expect(await fetchMyProfileClaims()).toMatchObject({ data: [] });
  await sql('update public_entities set claimed_by_user_id = $2 where id = $1', [venue, owner.id]);

  await app.signInNewMember();
  expect(await requestVenueClaim({ entityId: venue })).toMatchObject(
    refusal('This venue is already claimed.'),
  );
  expect(await updateMyClaimedEntityProfile(edit)).toMatchObject({ ok: false });
});

test('an organizer is a professional home for its owner, and for members whose request for access was approved', async () => {
  const organizer = await listRecord('organizers', 'Night Shift');
  const owner = await app.signInNewMember();
  await sql(`insert into pilot_entitlements select id, 'promoter_organizer_beta' from auth.users`);
  await claimPublicEntityProfile(organizer, 'organizer');
  expect(await fetchAuthorizedProfessionalHomes('organizer')).toMatchObject({ data: [] });
  await sql(`update entity_claims set status = 'approved' where claimant_user_id = $1`, [owner.id]);
  const home = { role: 'organizer', entityId: organizer, label: 'Night Shift' };
  expect(await fetchAuthorizedProfessionalHomes('organizer')).toMatchObject({ data: [home] });

  const manager = await app.signInNewMember();
  await sql(`insert into pilot_entitlements values ($1, 'promoter_organizer_beta')`, [manager.id]);
  for (const evidence of ['Door staff', 'Door staff since May'])
    expect(await requestOrganizerMembershipAccess(organizer, evidence)).toMatchObject({ ok: true });
  expect(await fetchMyOrganizerClaims()).toMatchObject({
    data: [{ status: 'pending', organizerName: 'Night Shift' }],
  });
  expect(await sql('select note from private.organizer_claim_notes')).toEqual([
    { note: 'Door staff since May' },
  ]);
  await sql(`update organizer_claims set status = 'approved'`);
  expect(await fetchAuthorizedProfessionalHomes()).toMatchObject({ data: [home] });

  await sql('update public_entities set claimed_by_user_id = null where id = $1', [organizer]);
  expect(await fetchAuthorizedProfessionalHomes()).toMatchObject({ data: [home] });
  await app.signIn(owner);
  expect(await fetchAuthorizedProfessionalHomes()).toMatchObject({ data: [] });

  await app.signIn(manager);
  expect(await requestOrganizerMembershipAccess(organizer, 'Door staff')).toMatchObject(
    refusal('This organization already approved your request.'),
  );
  await sql(`update organizer_memberships set status = 'ended' where user_id = $1`, [manager.id]);
  expect(await fetchMyOrganizerClaims()).toMatchObject({ data: [] });
  expect(await requestOrganizerMembershipAccess(organizer, 'Back again')).toMatchObject({ ok: true });
  expect(await fetchMyOrganizerClaims()).toMatchObject({ data: [{ status: 'pending' }] });

  app.goOffline();
  expect(await fetchAuthorizedProfessionalHomes('organizer')).toMatchObject({ ok: false });
});

test('staff can reverse their decision about a profile or a membership', async () => {
  const organizer = await listRecord('organizers', 'Late Shift');
  const [owner, manager] = [await app.signInNewMember(), await app.signInNewMember()];
  await sql('insert into entity_claims (public_entity_id, claimant_user_id) values ($1, $2)', [
    organizer,
    owner.id,
  ]);
  await sql('insert into organizer_claims (organizer_id, claimant_user_id) values ($1, $2)', [
    organizer,
    manager.id,
  ]);
  const decide = async (ownership: string, membership: string) => {
    await sql('update entity_claims set status = $2 where public_entity_id = $1', [organizer, ownership]);
    await sql('update organizer_claims set status = $2 where organizer_id = $1', [organizer, membership]);
    const [entity] = await sql('select is_claimed from public_entities where id = $1', [organizer]);
    const active = await sql(
      `select role from organizer_memberships where organizer_id = $1 and status = 'active' order by role`,
      [organizer],
    );
    return [entity?.is_claimed, ...active.map(({ role }) => role)];
  };

  expect(await decide('verified', 'approved')).toEqual([true, 'manager', 'owner']);
  expect(await decide('rejected', 'approved')).toEqual([false, 'manager']);
  expect(await decide('rejected', 'rejected')).toEqual([false]);
  expect(await decide('approved', 'rejected')).toEqual([true, 'owner']);
});

test('a former member of an organizer can remove its credit from their event, but not add it again', async () => {
  const organizer = await listRecord('organizers', 'Day Shift');
  const { id } = await app.signInNewMember();
  await sql('insert into organizer_memberships (organizer_id, user_id) values ($1, $2)', [organizer, id]);
  const eventId = await insertEvent(app.backend, { created_by: id });
  await linkPublishedEventToChosenEntity(eventId, organizer);
  expect(await fetchCreditedEntityIds(eventId)).toMatchObject({ data: [organizer] });

  await sql(`update organizer_memberships set status = 'ended' where user_id = $1`, [id]);
  await linkPublishedEventToChosenEntity(eventId, null);
  expect(await linkPublishedEventToChosenEntity(eventId, organizer)).toMatchObject({ ok: false });
  expect(await fetchCreditedEntityIds(eventId)).toMatchObject({ data: [] });
});

test('a proposed organization is visible only after staff approval', async () => {
  await app.signInNewMember();
  await requestNewOrganizationEntity({ name: 'High Tide' });
  await sql(`update entity_claims set status = 'rejected' where status = 'pending'`);
  expect(await fetchMyProfileClaims()).toMatchObject({ data: [{ status: 'rejected', name: 'High Tide' }] });
  expect(await searchOrganizationEntities('high tide')).toMatchObject({ data: [] });

  expect(await requestNewOrganizationEntity({ name: 'Low Tide Presents' })).toMatchObject({ ok: true });
  await app.signInNewMember();
  expect(await requestNewOrganizationEntity({ name: 'low  tide presents' })).toMatchObject({
    error: { userMessage: expect.stringContaining('Somebody has already asked') },
  });
  expect(await searchOrganizationEntities('low tide')).toMatchObject({ data: [] });
  await sql(`update entity_claims set status = 'approved' where status = 'pending'`);
  expect(await searchOrganizationEntities('low tide')).toMatchObject({
    data: [{ name: 'Low Tide Presents', isClaimed: true }],
  });
});

test('an entitled member becomes a promoter, and can send followers updates about their events', async () => {
  const member = await app.signInNewMember();
  expect(await claimMyPromoterEntity({ displayName: 'Ana Presents' })).toMatchObject({
    ok: false,
    error: { userMessage: expect.stringContaining('limited pilot') },
  });
  await sql(`insert into pilot_entitlements values ($1, 'promoter_organizer_beta')`, [member.id]);
  const [claimed, again] = await Promise.all([
    claimMyPromoterEntity({ displayName: 'Ana Presents' }),
    claimMyPromoterEntity({ displayName: 'Ana Presents' }),
  ]);
  if (!claimed.ok || !again.ok) throw new Error('The profile was not made');
  expect(again.data).toBe(claimed.data);
  const entityId = claimed.data;

  const [own, foreign] = await Promise.all([insertEvent(app.backend), insertEvent(app.backend)]);
  await sql(`insert into event_entities values ($1, $2, 'promoter')`, [own, entityId]);
  const update = { entityId, body: ' Doors at nine ', eventIds: [own, own] };
  const first = beginPublicationAttempt();
  const last = beginPublicationAttempt(first.publicationId);
  device.loseReplies('publish_promoter_update', 1);
  expect(await publishPromoterUpdate({ ...update, body: 'Doors at ten' }, first)).toMatchObject({ ok: true });
  await withdrawPublication(first);
  const posted = await publishPromoterUpdate(update, last);
  expect(posted).toMatchObject({ ok: true });
  expect(await publishPromoterUpdate(update, last)).toEqual(posted);
  expect(await publishPromoterUpdate(update, beginPublicationAttempt(first.publicationId))).toEqual(posted);
  expect(await publishPromoterUpdate({ ...update, eventIds: [foreign] })).toMatchObject(
    refusal('One of the events you attached isn’t linked to this profile yet.'),
  );

  await app.signInNewMember();
  expect(await publishPromoterUpdate(update)).toMatchObject(
    refusal('You are not an authorized manager of this profile.'),
  );
  const updates = await fetchPublishedUpdatesForFollowedEntities([entityId, ` ${entityId} `]);
  expect(updates).toMatchObject({
    data: [{ body: 'Doors at nine', entityName: 'Ana Presents', eventIds: [own] }],
  });

  await app.signIn(member);
  await sql(`update public_entities set status = 'removed' where id = $1`, [entityId]);
  expect(await claimMyPromoterEntity({ displayName: 'Ana Presents' })).toMatchObject({
    error: { userMessage: expect.stringContaining('taken down') },
  });
});

test('repeated visits by a member count once in the analytics, which only managers can see', async () => {
  const organizer = await listRecord('organizers', 'Sobremesa');
  const host = await app.signInNewMember();
  await sql(`insert into organizer_memberships (organizer_id, user_id) values ($1, $2)`, [
    organizer,
    host.id,
  ]);
  const event = await insertEvent(app.backend, {
    title: 'Long Lunch',
    organizer_id: organizer,
    starts_at: hoursFromNow(5),
  });

  await app.signInNewMember();
  for (let visit = 0; visit < 2; visit += 1) {
    recordEntityProfileView(organizer);
    recordEventView(event);
    recordEventTicketClick(event);
  }
  expect(await fetchEntityAnalytics(organizer, 30)).toMatchObject(
    refusal('You are not an authorized manager of this profile.'),
  );
  await Promise.allSettled(device.responses);

  await app.signIn(host);
  recordEntityProfileView(organizer);
  expect(await fetchEntityAnalytics(organizer, 30)).toMatchObject({
    data: { profileViews: 1, eventViews: 1, ticketClicks: 1 },
  });
  expect(await fetchEntityEventAnalytics(organizer)).toMatchObject({
    data: [{ eventId: event, title: 'Long Lunch', attribution: 'organizer', views: 1 }],
  });
});

test('the analytics include only approved guests, and always the next events, even in a full calendar', async () => {
  const organizer = await listRecord('organizers', 'Every Night');
  await app.signInNewMember();
  const host = await app.signInNewMember();
  await sql(`insert into organizer_memberships (organizer_id, user_id) values ($1, $2)`, [
    organizer,
    host.id,
  ]);
  await sql(
    `insert into watch_events (title, city_key, organizer_id, starts_at)
    select 'Night ' || day, 'austin', $1, now() + make_interval(days => day) from generate_series(1, 101) as day`,
    [organizer],
  );
  await sql(
    `insert into event_rsvps (event_id, user_id, status, approval_status)
    select event.id, member.id, 'going', case member.id when $1 then 'approved' else 'pending' end
    from watch_events event, auth.users member where event.title = 'Night 1'`,
    [host.id],
  );

  const rsvpCounts = { going: 1 };
  expect(await fetchEntityAnalytics(organizer, 30)).toMatchObject({ data: { eventCount: 101, rsvpCounts } });
  const figures = await fetchEntityEventAnalytics(organizer, 30);
  expect(figures.ok && figures.data.at(-1)).toMatchObject({ title: 'Night 1', rsvpCounts });
});

test('access to promote venues is requested once, with the latest text, and the member is notified when it is granted', async () => {
  const member = await app.signInNewMember();
  await sql(`insert into profiles (id, username) values ($1, 'bar_owner')`, [member.id]);
  expect(await submitVenuePromoAccessRequest('I run the bar')).toMatchObject({ data: 'submitted' });
  expect(await submitVenuePromoAccessRequest('I own the bar')).toMatchObject({ data: 'submitted' });
  expect(await submitVenuePromoAccessRequest()).toMatchObject({ data: 'already_pending' });
  expect(await sql('select notes from private.venue_promo_requests')).toEqual([{ notes: 'I own the bar' }]);
  expect(await fetchVenuePromoAccess()).toMatchObject({ data: { allowed: false, hasPendingRequest: true } });
  await sql(`update private.venue_promo_requests set status = 'approved'`);
  expect(await fetchVenuePromoAccess()).toMatchObject({
    data: { allowed: true, grant: 'approved_promoter' },
  });
  expect(await submitVenuePromoAccessRequest()).toMatchObject({ data: 'already_granted' });
  expect(
    await sql("select metadata ->> 'told' as told from user_notifications where user_id = $1", [member.id]),
  ).toEqual([{ told: 'venuePromoApproved' }]);
});
