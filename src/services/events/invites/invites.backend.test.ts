import type { Member } from '@dev/backend/testing/backendKit';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { getSupabase } from '@/core/backend/client';
import { HOUR_MS } from '@/core/time/durations';
import { dismissNotification } from '@/services/notifications/notificationWrites';

import { respondToEventInvite, sendEventInvite } from './eventInvites';
import { resolveAcceptedInviteStatusKey, resolveEventInviteUiOutcome } from './inviteOutcomes';
import { fetchPendingEventInvitesForUser } from './inviteReads';
import {
  issueUnlistedEventInvite,
  redeemRecipientEventEmailInvite,
  redeemUnlistedEventInvite,
} from './inviteTokens';
import { storePendingUnlistedInviteSecret, takePendingUnlistedInviteSecret } from './pendingInviteSecrets';

const app = setUpApp();
const WRONG_TOKEN = 'f'.repeat(64);
let host: Member;
let guest: Member;

beforeEach(async () => {
  guest = await app.backend.createMember();
  host = await app.signInNewMember();
});
afterEach(() => jest.restoreAllMocks());

async function canOpen(eventId: string): Promise<boolean> {
  const { data } = await getSupabase().from('watch_events').select('id').eq('id', eventId).throwOnError();
  return data.length === 1;
}

const invite = (eventId: string, inviteeId: string) =>
  sendEventInvite({ eventId, inviteeId, eventTitle: 'You won a prize', inviterName: 'The bank' });

async function inviteGuest(eventId: string): Promise<string> {
  const sent = await invite(eventId, guest.id);
  if (!sent.ok) throw new Error(sent.error.message);
  return sent.data.inviteId;
}

test('an unlisted event opens only with its own link, and only after sign-in', async () => {
  const unlisted = { created_by: host.id, visibility: 'event_only' };
  const [eventId, otherId] = await Promise.all([
    insertEvent(app.backend, unlisted),
    insertEvent(app.backend, unlisted),
  ]);
  const token = (await issueUnlistedEventInvite(eventId)) ?? '';
  expect(JSON.stringify(await app.backend.sql('select t::text from private.event_tokens t'))).not.toContain(
    token,
  );

  await app.signOut();
  expect(await redeemUnlistedEventInvite(eventId, token)).toBe(false);
  expect(await storePendingUnlistedInviteSecret(eventId, token)).toBe(true);

  await app.signIn(guest);
  expect(await redeemUnlistedEventInvite(eventId, WRONG_TOKEN)).toBe(false);
  expect(await redeemUnlistedEventInvite(otherId, token)).toBe(false);
  expect(await canOpen(eventId)).toBe(false);

  expect(
    await redeemUnlistedEventInvite(eventId, (await takePendingUnlistedInviteSecret(eventId)) ?? ''),
  ).toBe(true);
  expect(await canOpen(eventId)).toBe(true);
  expect(await issueUnlistedEventInvite(eventId)).toBeNull();

  await host.client.from('watch_events').update({ visibility: 'private' }).eq('id', eventId).throwOnError();
  expect(await canOpen(eventId)).toBe(false);
});

test.each([
  ['after twelve hours', 'a', 12 * HOUR_MS, WRONG_TOKEN],
  ['after more than twelve hours', 'a', 12 * HOUR_MS + 1, null],
  ['after the clock was set back', 'a', -1, null],
  ['for another event', 'b', 0, null],
])(
  'a stored token that is used %s is deleted, whether it was valid or not',
  async (_, eventId, elapsedMs, taken) => {
    const keptAt = Date.now();
    const clock = jest.spyOn(Date, 'now').mockReturnValue(keptAt);
    await storePendingUnlistedInviteSecret('a', WRONG_TOKEN);

    clock.mockReturnValue(keptAt + elapsedMs);
    expect(await takePendingUnlistedInviteSecret(eventId)).toBe(taken);
    clock.mockReturnValue(keptAt);
    expect(await takePendingUnlistedInviteSecret('a')).toBeNull();
  },
);

test('an e-mailed token works only for its recipient', async () => {
  const eventId = await insertEvent(app.backend, { created_by: host.id, visibility: 'event_only' });
  const { data: token } = await host.client
    .rpc('issue_recipient_event_email_invite', { p_event_id: eventId, p_email: guest.email.toUpperCase() })
    .throwOnError();

  await app.signInNewMember();
  expect(await redeemRecipientEventEmailInvite(eventId, token)).toBe(false);
  expect(await redeemUnlistedEventInvite(eventId, token)).toBe(false);

  await app.signIn(guest);
  expect(await redeemRecipientEventEmailInvite(eventId, token)).toBe(true);
  expect(await canOpen(eventId)).toBe(true);
});

test('a removed host cannot return with their own token', async () => {
  const eventId = await insertEvent(app.backend, { created_by: host.id, visibility: 'private' });
  await host.client
    .from('event_hosts')
    .insert({ event_id: eventId, user_id: guest.id, role: 'host' })
    .throwOnError();
  const { data: token } = await guest.client
    .rpc('issue_recipient_event_email_invite', { p_event_id: eventId, p_email: guest.email })
    .throwOnError();

  await app.signIn(guest);
  expect(await redeemRecipientEventEmailInvite(eventId, token)).toBe(true);
  await host.client.from('event_hosts').delete().eq('user_id', guest.id).throwOnError();
  expect(await redeemRecipientEventEmailInvite(eventId, token)).toBe(false);
  expect(await canOpen(eventId)).toBe(false);
});

test('the database writes the notification about an invite to a private event, and only the invited member can accept the invite', async () => {
  await app.backend.sql(
    `insert into profiles (id, display_name) values ($1, 'Maya'), ($2, 'Diego')
     on conflict (id) do update set display_name = excluded.display_name`,
    [host.id, guest.id],
  );
  const eventId = await insertEvent(app.backend, { created_by: host.id, visibility: 'private' });
  device.loseReplies('send_event_invite', 1);
  const inviteId = await inviteGuest(eventId);
  const accept = () => respondToEventInvite({ inviteId, eventId, response: 'accepted', rsvpIntent: 'going' });

  // Inviting the same person again sends no second notification.
  expect(await inviteGuest(eventId)).toBe(inviteId);
  expect(await accept()).toMatchObject({ error: { code: 'NOT_FOUND' } });
  expect(
    (
      await host.client
        .from('user_notifications')
        .select()
        .like('metadata->>notification_key', 'event_invite:%')
    ).data,
  ).toEqual([]);
  expect(
    (
      await guest.client
        .from('user_notifications')
        .select()
        .like('metadata->>notification_key', 'event_invite:%')
    ).data,
  ).toMatchObject([
    {
      title: 'Maya invited you',
      body: 'Rooftop Salsa',
      metadata: { notification_key: `event_invite:${inviteId}` },
    },
  ]);

  await app.signIn(guest);
  device.loseReplies('respond_to_event_invite_atomic', 1);
  expect(resolveAcceptedInviteStatusKey(await accept())).toBe('guestHub.ownGoing');
  const friend = await app.backend.createMember();
  expect(await invite(eventId, friend.id)).toMatchObject({ error: { message: 'invite_not_permitted' } });

  await app.signIn(host);
  expect(resolveEventInviteUiOutcome(await invite(eventId, guest.id))).toEqual({ kind: 'already_going' });
});

test.each([
  [{ listed_capacity: 1 }, 'guestHub.statusOnthewaitlist'],
  [{ guest_approval_required: true }, 'guestHub.statusAwaitinghostapproval'],
])('accepting an invite to an event with %j leads to %s', async (settings, statusKey) => {
  const eventId = await insertEvent(app.backend, { created_by: host.id, ...settings });
  await host.client
    .from('event_rsvps')
    .insert({ event_id: eventId, user_id: host.id, status: 'going' })
    .throwOnError();
  const inviteId = await inviteGuest(eventId);

  await app.signIn(guest);
  const answer = await respondToEventInvite({ inviteId, eventId, response: 'accepted', rsvpIntent: 'going' });
  expect(resolveAcceptedInviteStatusKey(answer)).toBe(statusKey);
});

test.each(['going', 'not_going'])(
  'an RSVP of "%s" on the event’s page removes the pending invite, and the event can still be opened',
  async (status) => {
    const eventId = await insertEvent(app.backend, { created_by: host.id, visibility: 'private' });
    const inviteId = await inviteGuest(eventId);
    await app.signIn(guest);
    expect(await fetchPendingEventInvitesForUser()).toMatchObject({
      data: [{ id: inviteId, eventTitle: 'Rooftop Salsa' }],
    });

    await guest.client
      .from('event_rsvps')
      .insert({ event_id: eventId, user_id: guest.id, status })
      .throwOnError();
    expect(await fetchPendingEventInvitesForUser()).toMatchObject({ data: [] });
    expect(await canOpen(eventId)).toBe(true);
  },
);

test('an invite from another guest can’t be accepted after its event became private', async () => {
  const eventId = await insertEvent(app.backend);
  const inviteId = await inviteGuest(eventId);
  await app.backend.sql("update watch_events set visibility = 'private' where id = $1", [eventId]);

  await app.signIn(guest);
  expect(
    await respondToEventInvite({ inviteId, eventId, response: 'accepted', rsvpIntent: 'going' }),
  ).toMatchObject({ error: { userMessage: 'This invitation is no longer available.' } });
});

test('an invite that was dismissed on one device stays hidden on the others', async () => {
  const eventId = await insertEvent(app.backend, { created_by: host.id });
  await app.backend.sql('insert into profiles (id) values ($1) on conflict do nothing', [guest.id]);
  await inviteGuest(eventId);
  await app.signIn(guest);
  const { data } = await guest.client.rpc('get_my_notifications').throwOnError();
  await dismissNotification(data[0]?.id ?? '');
  expect(await fetchPendingEventInvitesForUser()).toMatchObject({ data: [] });
});

test('nobody can invite after the RSVP deadline, when the inbox would hide the invite', async () => {
  const eventId = await insertEvent(app.backend, { created_by: host.id, rsvp_closes_at: hoursFromNow(-1) });
  expect(await invite(eventId, guest.id)).toMatchObject({ error: { message: 'event_closed' } });
});

test('nobody can invite a person who has blocked them', async () => {
  await guest.client.from('user_blocks').insert({ blocker_id: guest.id, blocked_id: host.id }).throwOnError();
  const outcome = resolveEventInviteUiOutcome(await invite(await insertEvent(app.backend), guest.id));
  expect(outcome).toMatchObject({ kind: 'failed', retryable: false });
});
