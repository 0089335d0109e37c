import type { Member } from '@dev/backend/testing/backendKit';
import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { hoursFromNow } from '@dev/testing/fixtures/backendEvents';
import { takePhoto } from '@dev/testing/fixtures/photos';

import type { CreateDraft } from '@/domain/create/createDraft';
import { buildDraftFromEvent } from '@/domain/create/draftFromEvent';
import { createUuid } from '@/platform/identity/crypto';
import { resolveCreatorMediaPlayback } from '@/services/media/creator/playback';
import { linkPublishedEventToChosenEntity } from '@/services/professional/eventCredit';
import {
  beginPublicationAttempt,
  isPublished,
  withdrawPublication,
} from '@/services/pulse/content/publications';

import { fetchManagedEventDetail } from './managedEventReads';
import { publishEvent, saveDraft } from './publishEvent';
import { cancelEvent, deleteEvent, duplicateEvent, hideEvent, updateEvent } from './updateEvent';
import { requestEventVerification } from './verification';

const app = setUpApp();
const { backend } = app;
let host: Member;
let coHost: Member;

beforeAll(async () => {
  coHost = await backend.createMember();
  host = await app.signInNewMember();
});

const tomorrow = hoursFromNow(24).slice(0, 10);

function draft(changes: Partial<CreateDraft> = {}): CreateDraft {
  return {
    clientPublishId: createUuid(),
    title: 'Jazz night',
    description: 'Bring a friend',
    category: 'music',
    vibeTags: [],
    venueName: 'The Lantern',
    city: 'Austin',
    cityKey: 'austin',
    date: tomorrow,
    startTime: '21:00',
    endTime: '23:00',
    mediaUrl: '',
    mediaType: 'image',
    visibility: 'public',
    ...changes,
  };
}

async function publish(changes?: Partial<CreateDraft>) {
  const result = await publishEvent(draft(changes));
  if (!result.ok) throw new Error(result.error.message);
  return result.data;
}

async function read(eventId: string, reader = host) {
  const columns =
    '*, exact:event_exact_locations(*), notes:event_host_notes(notes), hosts:event_hosts(*), credits:event_entities(role, entity:public_entities(id, name))';
  return (await reader.client.from('watch_events').select(columns).eq('id', eventId).maybeSingle()).data;
}

const approve = (eventId: string) =>
  backend.sql(`update watch_events set review_status = 'approved' where id = $1`, [eventId]);

test('an old copy of a draft never changes or repeats its published event, and becomes a new event with a new title', async () => {
  const clientPublishId = createUuid();
  const { eventId, ...outcome } = await publish({ clientPublishId });
  expect(outcome).toMatchObject({ pendingReview: true, professionalEntityLinkStatus: 'no_claimed_entity' });
  await approve(eventId);
  await updateEvent({ eventId, visibility: 'private' });
  const published = await read(eventId);
  expect(published).toMatchObject({
    event_category: 'music',
    visibility: 'private',
    hosts: [{ user_id: host.id, role: 'owner' }],
  });

  // The server forgets withdrawn attempts, but a device may be restored from an old backup.
  await backend.sql(`update private.publications set created_at = created_at - interval '60 days'`);
  await backend.runJob('forget-publications');
  const repeated = beginPublicationAttempt(clientPublishId);
  expect(await publishEvent(draft({ clientPublishId, dressCode: 'White' }), repeated)).toMatchObject({
    error: { userMessage: expect.stringContaining('already published'), cause: { details: eventId } },
  });
  await withdrawPublication(repeated);
  const lost = beginPublicationAttempt(clientPublishId);
  device.loseReplies('publish_my_event', 2);
  await publishEvent(draft({ clientPublishId, title: 'Ana turns 29' }), lost);
  await withdrawPublication(lost);
  const birthday = await publish({ clientPublishId, title: 'Ana turns 30' });
  expect(await publishEvent(draft({ clientPublishId }))).toMatchObject({ ok: false });
  await deleteEvent(birthday.eventId);
  const again = await publish({ clientPublishId, title: 'Ana turns 30' });

  expect(new Set([eventId, birthday.eventId, again.eventId]).size).toBe(3);
  const { source_payload, updated_at, ...kept } = published ?? {};
  expect(await read(eventId)).toMatchObject(kept);
});

test('saving an old copy of a draft neither repeats the saved event nor replaces its text', async () => {
  const clientPublishId = createUuid();
  const save = async (changes?: Partial<CreateDraft>) => {
    const result = await saveDraft(draft({ clientPublishId, ...changes }));
    return result.ok ? result.data.draftId : null;
  };
  const draftId = await save({ dressCode: 'White' });
  expect(await save({ dressCode: 'White' })).toBe(draftId);
  expect(await save()).not.toBe(draftId);
  const { eventId } = await publish({ clientPublishId });
  expect(eventId).not.toBe(draftId);
  expect(await read(draftId ?? '')).toMatchObject({
    status: 'draft',
    source_payload: { dressCode: 'White' },
  });
});

test('the latest attempt to publish an event decides its audience and cover, and an event with an invited guest isn’t withdrawn', async () => {
  const clientPublishId = createUuid();
  const [first, second] = [
    beginPublicationAttempt(clientPublishId),
    beginPublicationAttempt(clientPublishId),
  ];
  const mediaUrl = URL.createObjectURL(new Blob([await takePhoto()], { type: 'image/jpeg' }));
  device.loseReplies('publish_my_event', 2);
  const lost = draft({ clientPublishId, mediaUrl, dressCode: 'White' });
  expect(await publishEvent(lost, first)).toMatchObject({ ok: false });
  await backend.sql(
    `insert into event_invites (event_id, inviter_id, invitee_id)
     select id, $1, $2 from watch_events where source_payload ->> 'client_publish_id' = $3`,
    [host.id, coHost.id, clientPublishId],
  );

  await withdrawPublication(first);
  const changes = { clientPublishId, title: 'Blues night', visibility: 'private' } as const;
  const result = await publishEvent(draft(changes), second);
  const eventId = result.ok ? result.data.eventId : '';
  const stored = await read(eventId);
  expect(stored).toMatchObject({ title: 'Blues night', visibility: 'private', creator_media_asset_id: null });
  expect(stored?.source_payload).not.toHaveProperty('dressCode');
  expect(await publishEvent(lost, first)).toMatchObject({ error: { message: 'publication_replaced' } });
  expect(await withdrawPublication(second)).toMatchObject({ ok: true });
  expect(await read(eventId)).toEqual(stored);
  expect(
    await backend.sql(`select from watch_events where source_payload ->> 'client_publish_id' = $1`, [
      clientPublishId,
    ]),
  ).toHaveLength(1);

  await updateEvent({ eventId, title: 'Blues and soul' });
  const next = await publish({ clientPublishId, title: 'Ana turns 30' });
  expect(next.eventId).not.toBe(eventId);
  expect(await read(eventId)).toMatchObject({ title: 'Blues and soul' });
});

test('withdrawing an attempt deletes a new event, even if the attempt arrives later, but never an edited event', async () => {
  const attempt = beginPublicationAttempt();
  const event = draft({ clientPublishId: attempt.publicationId });
  device.loseReplies('publish_my_event', 2);
  await publishEvent(event, attempt);
  expect(await isPublished(attempt)).toBe(true);
  await withdrawPublication(attempt);
  expect(await isPublished(attempt)).toBe(false);
  expect(await publishEvent(event, attempt)).toMatchObject({ ok: false });

  const again = beginPublicationAttempt(attempt.publicationId);
  const republished = await publishEvent(event, again);
  const eventId = republished.ok ? republished.data.eventId : '';
  expect(await read(eventId)).toMatchObject({ status: 'pending_review', deleted_at: null });
  await updateEvent({ eventId, visibility: 'private' });
  await withdrawPublication(again);
  expect(await read(eventId)).toMatchObject({ visibility: 'private', deleted_at: null });
  const edit = beginPublicationAttempt();
  const changes = { clientPublishId: edit.publicationId, canvasMode: 'EDIT_PUBLISHED' } as const;
  await publishEvent(draft({ ...changes, backendEventId: eventId }), edit);
  await updateEvent({ eventId, visibility: 'public' });
  expect(await isPublished({ publicationId: edit.publicationId })).toBe(true);
  await withdrawPublication(edit);
  await updateEvent({ eventId, visibility: 'private' });
  expect(await isPublished({ publicationId: edit.publicationId })).toBe(false);
  expect(await read(eventId)).toMatchObject({ deleted_at: null });
});

test('an edit writes only its changed fields, and keeps changes that another device made while the cover was uploaded', async () => {
  const { eventId } = await publish({ dressCode: 'White' });
  const details = await fetchManagedEventDetail(eventId);
  if (!details.ok) throw new Error(details.error.message);
  const shown = buildDraftFromEvent(details.data, 'EDIT_PUBLISHED');
  const startsAt = `${tomorrow}T20:00:00+00:00`;
  device.interceptNextRequest('/object/', async (send) => {
    await updateEvent({ eventId, visibility: 'private', startsAt });
    return send();
  });

  const mediaUrl = URL.createObjectURL(new Blob([await takePhoto()], { type: 'image/jpeg' }));
  const edit = { ...shown, editedFrom: shown, clientPublishId: createUuid(), title: 'Blues night', mediaUrl };
  const result = await publishEvent(edit);
  expect(result).toMatchObject({ ok: true, data: { event: { visibility: 'private', mediaUrl } } });
  expect(await read(eventId)).toMatchObject({
    title: 'Blues night',
    visibility: 'private',
    starts_at: startsAt,
    creator_media_asset_id: expect.any(String),
    source_payload: { dressCode: 'White' },
  });
});

test('an event that is already over is refused without a request to publish it', async () => {
  const result = await publishEvent(draft({ date: hoursFromNow(-48).slice(0, 10) }));

  expect(result).toMatchObject({ ok: false, error: { message: 'event_already_over', recoverable: false } });
  expect(device.requests.join()).not.toContain('publish_my_event');
});

test('an edit keeps unchanged fields, clears those that the host cleared, and ends the access of a removed co-host', async () => {
  const people = [{ userId: coHost.id, displayName: 'Cleo' }];
  const home = {
    venueName: 'Ana’s place',
    venueAddress: '12 Oak Lane',
    venueLat: 30.26715,
    venueLng: -97.74306,
  };
  const changes = {
    ...home,
    hostNotes: 'Key under the mat',
    visibility: 'private',
    dressCode: 'White',
  } as const;
  const { eventId } = await publish({ ...changes, coHostPeople: people });
  await approve(eventId);
  expect(await read(eventId, coHost)).toMatchObject({ exact: { venue_address: '12 Oak Lane' } });
  expect((await read(eventId))?.hosts).toContainEqual(
    expect.objectContaining({ user_id: coHost.id, can_manage_guests: true, can_edit_details: false }),
  );

  const edit = { canvasMode: 'EDIT_PUBLISHED', backendEventId: eventId } as const;
  const withoutCoHost = { ...changes, ...edit, dressCode: '', coHostPeople: [] };
  await publish(withoutCoHost);
  const event = await read(eventId);
  expect(event).toMatchObject({
    exact: { venue_address: '12 Oak Lane' },
    notes: { notes: 'Key under the mat' },
    hosts: [{ user_id: host.id }],
  });
  expect(event?.source_payload).not.toHaveProperty('dressCode');
  expect(await read(eventId, coHost)).toBeNull();

  await publish({ ...edit, venueName: 'Zilker Park' });
  expect(await read(eventId)).toMatchObject({
    venue_name: 'Zilker Park',
    lat: null,
    exact: null,
    notes: null,
  });
});

test('a host can edit a cancelled event but not reopen it, and a member who isn’t a host can’t edit it', async () => {
  const { eventId } = await publish();
  await approve(eventId);
  expect(await cancelEvent(eventId)).toMatchObject({ ok: true, data: { cancelled: true } });
  await publish({ canvasMode: 'EDIT_PUBLISHED', backendEventId: eventId, title: 'Jaz night' });
  // A list may still offer this action if it was loaded before the event was cancelled.
  expect(await updateEvent({ eventId, status: 'published' })).toMatchObject({
    ok: false,
    error: { message: 'event_closed' },
  });
  expect((await read(eventId))?.status).toBe('cancelled');

  await app.signIn(coHost);
  const denied = await updateEvent({ eventId, title: 'Mine now' });
  await app.signIn(host);
  expect(denied).toMatchObject({
    ok: false,
    error: { code: 'RLS_DENIED', userMessage: 'You can only update events you created.' },
  });
  expect(await updateEvent({ eventId })).toMatchObject({ error: { message: 'update_patch_empty' } });
});

test('an edit does not change whether the event credits the host’s profile', async () => {
  const promoter = await app.signInNewMember();
  await backend.sql(
    `insert into public_entities (entity_type, name, claimed_by_user_id, source_name)
     values ('promoter', 'Ana Presents', $1, 'self_serve_promoter_claim')`,
    [promoter.id],
  );
  const { eventId, professionalEntityLinkStatus } = await publish();
  expect(professionalEntityLinkStatus).toBe('linked');
  await linkPublishedEventToChosenEntity(eventId, null);
  await publish({ canvasMode: 'EDIT_PUBLISHED', backendEventId: eventId });
  expect(await read(eventId, promoter)).toMatchObject({ credits: [] });
  await app.signIn(host);
});

test('a host is told if a co-host who stepped down couldn’t be added again', async () => {
  const coHostPeople = [{ userId: coHost.id, displayName: 'Cleo' }];
  const { eventId, missingCoHosts } = await publish({ coHostPeople });
  expect(missingCoHosts).toEqual([]);
  await coHost.client.from('event_hosts').delete().eq('event_id', eventId).throwOnError();

  const edit = { canvasMode: 'EDIT_PUBLISHED', backendEventId: eventId } as const;
  expect(await publish({ ...edit, coHostPeople })).toMatchObject({ missingCoHosts: ['Cleo'] });
});

test('a host who uses refused words in a series name is told that the event is not in the series', async () => {
  const { eventId, isSeriesRefused } = await publish({ seriesName: 'Kys nights' });
  expect(isSeriesRefused).toBe(true);
  expect(await read(eventId)).toMatchObject({ credits: [] });
  expect(await publish({ seriesName: 'Jazz nights' })).toMatchObject({ isSeriesRefused: false });
});

test.each([
  ['cancelled', cancelEvent],
  ['hidden', hideEvent],
  ['deleted', deleteEvent],
])('changes to an event that was %s on another device are refused, with the reason', async (_, close) => {
  const { eventId } = await publish();
  const shown = draft({ canvasMode: 'EDIT_PUBLISHED', backendEventId: eventId });
  expect(await close(eventId)).toMatchObject({ ok: true });
  const closed = { ok: false, error: { message: 'event_closed' } };
  expect(await publishEvent({ ...shown, editedFrom: shown, title: 'Jazz brunch' })).toMatchObject(closed);
  expect((await read(eventId))?.title).toBe(shown.title);
  // A repeated change succeeds, because the first response may have been lost.
  expect(await close(eventId)).toMatchObject({ ok: true });
});

test('changes to a deleted event are refused even if the editor has no older version to compare', async () => {
  const { eventId } = await publish();
  await deleteEvent(eventId);
  const closed = { ok: false, error: { message: 'event_closed' } };
  const edit = draft({ canvasMode: 'EDIT_PUBLISHED', backendEventId: eventId, title: 'Jazz brunch' });
  expect(await publishEvent(edit)).toMatchObject(closed);
  expect(await updateEvent({ eventId, status: 'published' })).toMatchObject(closed);
});

test('a host is told why an event with RSVPs can’t be made public, and no part of the edit is saved', async () => {
  const { eventId } = await publish({ visibility: 'private' });
  await approve(eventId);
  await backend.sql(`insert into event_rsvps (event_id, user_id, status) values ($1, $2, 'going')`, [
    eventId,
    coHost.id,
  ]);
  const refused = {
    ok: false,
    error: { userMessage: expect.stringContaining('Duplicate it to invite everyone') },
  };
  expect(await updateEvent({ eventId, visibility: 'public' })).toMatchObject(refused);
  const edit = draft({
    canvasMode: 'EDIT_PUBLISHED',
    backendEventId: eventId,
    title: 'For all',
    visibility: 'public',
  });
  expect(await publishEvent(edit)).toMatchObject(refused);
  expect(await read(eventId)).toMatchObject({
    visibility: 'private',
    title: expect.not.stringMatching('For all'),
  });
});

test('a saved draft is stored once, is published with its co-hosts, and then cannot become a draft again', async () => {
  const saved = draft({ title: '', coHostPeople: [{ userId: coHost.id, displayName: 'Cleo' }] });
  const [first, again] = [await saveDraft(saved), await saveDraft(saved)];
  expect(first).toMatchObject({ ok: true });
  expect(again).toEqual(first);

  const draftId = first.ok ? first.data.draftId : '';
  expect(await read(draftId)).toMatchObject({ title: 'Untitled draft', status: 'draft' });
  expect(await read(draftId, coHost)).toBeNull();

  const edit = { ...saved, canvasMode: 'EDIT_DRAFT', backendEventId: draftId } as const;
  await publish({ ...edit, title: 'Jazz night' });
  expect(await read(draftId)).toMatchObject({
    status: 'pending_review',
    hosts: [{}, { user_id: coHost.id }],
  });
  expect(await saveDraft(edit)).toMatchObject({ error: { message: 'event_left_draft' } });
});

test('a copy keeps the event’s details and series, but not the RSVP deadline, which belongs to the old date', async () => {
  const day = hoursFromNow(12).slice(0, 10);
  const series = { seriesName: 'Jazz nights' };
  const edit = {
    ...draft({ rsvpDeadline: `${day} 23:59`, dressCode: 'White' }),
    canvasMode: 'EDIT_DRAFT',
  } as const;
  device.interceptNextRequest('link_event_to_series', () => Promise.reject(new TypeError('Failed to fetch')));
  const saved = await saveDraft({ ...edit, ...series });
  const { eventId } = await publish({ ...edit, backendEventId: saved.ok ? saved.data.draftId : '' });
  device.loseReplies('duplicate_my_event', 1);
  const copy = await duplicateEvent(eventId);
  const original = await read(eventId);
  const copied = await read(copy.ok ? copy.data.draftId : '');
  expect(original).toMatchObject({ rsvp_closes_at: expect.any(String) });
  expect(copied).toMatchObject({ rsvp_closes_at: null, source_payload: { dressCode: 'White' } });
  expect(copied?.source_payload).not.toHaveProperty('rsvpDeadline');
  expect(copied?.credits).toMatchObject([{ role: 'series', entity: { name: 'Jazz nights' } }]);
  expect(original?.credits).toMatchObject([{ entity: copied?.credits[0]?.entity }]);
});

test('an uploaded cover is shown after it is processed, and is kept for a copy of the event when the original is deleted', async () => {
  const mediaUrl = URL.createObjectURL(new Blob([await takePhoto()], { type: 'image/jpeg' }));
  const { eventId, assetId } = await publish({ mediaUrl });
  expect(assetId).toBeDefined();
  await approve(eventId);
  await eventually(async () => {
    await backend.runJob('process-creator-media');
    expect((await read(eventId))?.image_url).toMatch(/^http/);
  });

  const copy = await duplicateEvent(eventId);
  await deleteEvent(eventId);
  await backend.sql(`update creator_media_assets set created_at = now() - interval '2 days'`);
  await backend.runJob('tidy-creator-media');
  await backend.runJob('process-creator-media');
  expect(await read(copy.ok ? copy.data.draftId : '')).toMatchObject({
    title: 'Jazz night',
    status: 'draft',
    creator_media_asset_id: assetId,
  });
  const { displayUrl } = await resolveCreatorMediaPlayback(assetId ?? '');
  expect((await fetch(displayUrl ?? '')).status).toBe(200);
});

test('a retry keeps the cover that the first attempt put on the event', async () => {
  const mediaUrl = URL.createObjectURL(new Blob([await takePhoto()], { type: 'image/jpeg' }));
  const attempt = { mediaUrl, clientPublishId: createUuid() };
  const lost = beginPublicationAttempt(attempt.clientPublishId);
  device.loseReplies('publish_my_event', 2);
  expect(await publishEvent(draft(attempt), lost)).toMatchObject({
    ok: false,
    error: { code: 'NETWORK_ERROR' },
  });
  const readCover = () =>
    backend.sql<{ url: string | null }>(
      `select image_url as url from watch_events where source_payload ->> 'client_publish_id' = $1`,
      [attempt.clientPublishId],
    );
  await eventually(async () => {
    await backend.runJob('process-creator-media');
    expect((await readCover())[0]?.url).toMatch(/^asset:/);
  });

  await withdrawPublication(lost);
  const { eventId, assetId } = await publish({ ...attempt, title: 'Blues night' });
  await eventually(async () => {
    await backend.runJob('process-creator-media');
    expect(await read(eventId)).toMatchObject({
      title: 'Blues night',
      image_url: `asset:${assetId}`,
      creator_media_asset_id: assetId,
    });
  });
});

test('only people with access to a private event can open its cover, and the cover becomes public or private with the event', async () => {
  const mediaUrl = URL.createObjectURL(new Blob([await takePhoto()], { type: 'image/jpeg' }));
  const { eventId, assetId = '' } = await publish({ mediaUrl, visibility: 'private' });
  await approve(eventId);
  const expectCover = (url: RegExp) =>
    eventually(async () => {
      await backend.runJob('process-creator-media');
      expect((await read(eventId))?.image_url).toMatch(url);
    });
  await expectCover(/^asset:/);

  const opensFor = async (member: Member) => {
    await app.signIn(member);
    const { displayUrl } = await resolveCreatorMediaPlayback(assetId);
    await app.signIn(host);
    return displayUrl !== null && (await fetch(displayUrl)).ok;
  };
  expect(await opensFor(coHost)).toBe(false);
  await backend.sql('insert into event_hosts (event_id, user_id) values ($1, $2)', [eventId, coHost.id]);
  expect([await opensFor(host), await opensFor(coHost)]).toEqual([true, true]);

  await updateEvent({ eventId, visibility: 'public' });
  await expectCover(/^http/);
  const publicUrl = (await read(eventId))?.image_url ?? '';
  expect((await fetch(publicUrl)).status).toBe(200);
  await updateEvent({ eventId, visibility: 'private' });
  await expectCover(/^asset:/);
  expect((await fetch(publicUrl)).ok).toBe(false);
});

test('the creator can’t request verification again while a request is waiting', async () => {
  const { eventId } = await publish();
  await approve(eventId);

  expect(await requestEventVerification({ eventId, evidenceUrl: ' ' })).toMatchObject({ ok: true });
  expect(await read(eventId)).toMatchObject({
    verification_status: 'pending',
    trust_badge: 'verification_pending',
  });
  expect(await requestEventVerification({ eventId })).toMatchObject({
    error: { message: 'verification_already_pending_or_granted' },
  });
});
