import type { Member } from '@dev/backend/testing/backendKit';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import type { TablesInsert } from '@/core/backend/database.generated';

const backend = setUpTestBackend();
let host: Member;
let ana: Member;
let ben: Member;

beforeAll(async () => {
  [host, ana, ben] = await Promise.all([
    backend.createMember(),
    backend.createMember(),
    backend.createMember(),
  ]);
});

const hostEvent = (overrides: Partial<TablesInsert<'watch_events'>> = {}) =>
  insertEvent(backend, { created_by: host.id, ...overrides });

const answer = (member: Member, eventId: string, overrides: Partial<TablesInsert<'event_rsvps'>> = {}) =>
  member.client
    .from('event_rsvps')
    .insert({ event_id: eventId, user_id: member.id, status: 'going', ...overrides })
    .select('id, status, approval_status')
    .single();

async function guestsSeenBy(member: Member, eventId: string) {
  const { data } = await member.client
    .from('event_rsvps')
    .select('user_id')
    .eq('event_id', eventId)
    .order('created_at');
  return data?.map((row) => row.user_id);
}

async function goingCount(eventId: string) {
  const { data } = await backend
    .guest()
    .from('watch_event_counts')
    .select()
    .eq('watch_event_id', eventId)
    .single();
  return data?.going_count;
}

test('if twenty members respond at the same time for five places, only five get one', async () => {
  const id = await hostEvent({ listed_capacity: 5 });
  const members = await Promise.all(Array.from({ length: 20 }, () => backend.createMember()));
  const replies = await Promise.all(members.map((member) => answer(member, id)));

  expect(replies.filter(({ data }) => data?.status === 'going')).toHaveLength(5);
  expect(replies.filter(({ error }) => error?.message === 'event_full')).toHaveLength(15);
  expect(await goingCount(id)).toBe(5);
});

test("an approved guest whose companions don't fit goes to the waitlist, and gets the places when they become free", async () => {
  const id = await hostEvent({ listed_capacity: 3, plus_ones_allowed: true, guest_approval_required: true });
  await answer(host, id).throwOnError();
  const { data: request } = await answer(ana, id, { plus_one_count: 2 }).throwOnError();
  const saveNames = (names: string[]) =>
    ana.client.rpc('save_event_rsvp_guest_names', { p_rsvp_id: request.id, p_names: names });
  expect(request.approval_status).toBe('pending');
  expect((await saveNames(['Bo', 'Cy', 'Di'])).error?.message).toBe('too_many_guest_names');
  await saveNames(['Bo', 'Cy']).throwOnError();
  expect((await host.client.from('event_rsvp_guest_names').select()).data).toHaveLength(2);
  expect((await ben.client.from('event_rsvp_guest_names').select()).data).toEqual([]);

  const approval = await host.client.rpc('respond_to_guest_request', {
    p_rsvp_id: request.id,
    p_decision: 'approved',
  });
  expect(approval.data).toEqual({ status: 'waitlist', approval_status: 'approved' });

  await host.client.from('event_rsvps').delete().match({ event_id: id, user_id: host.id }).throwOnError();
  const mirror = await ana.client
    .from('watch_event_participations')
    .select('status')
    .eq('watch_event_id', id);
  expect(mirror.data).toEqual([{ status: 'going' }]);
  expect(await goingCount(id)).toBe(1);
});

test('when a host gives a past event a new date, the waitlist gets the places that became free', async () => {
  const id = await hostEvent({ listed_capacity: 1 });
  await answer(ben, id).throwOnError();
  const { data: waiting } = await answer(ana, id, { status: 'waitlist' }).throwOnError();
  await backend.sql('update watch_events set starts_at = $2 where id = $1', [id, hoursFromNow(-9)]);
  await ben.client.from('event_rsvps').update({ status: 'not_going' }).eq('event_id', id).throwOnError();
  const readStatus = () => backend.sql('select status from event_rsvps where id = $1', [waiting.id]);
  expect(await readStatus()).toEqual([{ status: 'waitlist' }]);

  const p_event = { starts_at: hoursFromNow(24) };
  await host.client.rpc('publish_my_event', { p_event, p_event_id: id }).throwOnError();
  expect(await readStatus()).toEqual([{ status: 'going' }]);
});

test.each([
  ['cancelled', { status: 'cancelled' }, {}, 'rsvp_closed'],
  ['over', { starts_at: hoursFromNow(-5) }, {}, 'rsvp_closed'],
  ['private', { visibility: 'private' }, {}, 'event_access_denied'],
  ['without plus-ones', {}, { plus_one_count: 1 }, 'plus_ones_not_allowed'],
  [
    'a festival on its third day',
    { starts_at: hoursFromNow(-50), ends_at: hoursFromNow(9), is_festival_hub: true },
    {},
    undefined,
  ],
])('an RSVP is accepted or refused correctly if the event is %s', async (_, event, rsvp, refusal) => {
  expect((await answer(ana, await hostEvent(event), rsvp)).error?.message).toBe(refusal);
});

test("members can't respond for others, approve themselves, or write a check-in or a false copy of an RSVP", async () => {
  const id = await hostEvent({ guest_approval_required: true });
  const { data: rsvp } = await answer(ana, id).throwOnError();

  const attacks = await Promise.all([
    answer(ana, id, { user_id: ben.id }),
    answer(ben, id, { approval_status: 'approved' }),
    ana.client.from('event_rsvps').update({ approval_status: 'approved' }).eq('id', rsvp.id),
    ana.client.rpc('respond_to_guest_request', { p_rsvp_id: rsvp.id, p_decision: 'approved' }),
    ben.client.rpc('save_event_rsvp_guest_names', { p_rsvp_id: rsvp.id, p_names: [] }),
    ana.client.from('event_checkins').insert({ event_id: id, user_id: ana.id, expires_at: hoursFromNow(1) }),
    ben.client
      .from('watch_event_participations')
      .insert({ watch_event_id: id, user_id: ben.id, status: 'going' }),
  ]);
  expect(attacks.map(({ error }) => error?.code)).toEqual(attacks.map(() => '42501'));
  expect((await host.client.from('event_rsvps').delete().eq('id', rsvp.id).select('id')).data).toEqual([]);
  expect(await goingCount(id)).toBe(0);
});

test.each([
  ['an ordinary RSVP', {}, {}, true],
  ['a private RSVP', {}, { visibility: 'private' }, false],
  ['a pending RSVP', { guest_approval_required: true }, {}, false],
  ['an RSVP on a hidden guest list', { hide_guest_list: true }, {}, false],
])('the host sees %s, and other members see only ordinary RSVPs', async (_, event, rsvp, isShown) => {
  const id = await hostEvent(event);
  await answer(ana, id, rsvp).throwOnError();

  expect(await guestsSeenBy(host, id)).toEqual([ana.id]);
  expect(await guestsSeenBy(ben, id)).toEqual(isShown ? [ana.id] : []);
});

test('only hosts and other guests see who declined or is waiting, and nobody sees who referred a guest', async () => {
  const id = await hostEvent({ listed_capacity: 1 });
  const promoter = await backend.createMember();
  await backend.sql(`insert into event_hosts (event_id, user_id, role) values ($1, $2, 'promoter')`, [
    id,
    promoter.id,
  ]);
  const [decliner, waiter] = await Promise.all([backend.createMember(), backend.createMember()]);
  const referral = { referred_by_user_id: promoter.id };
  await answer(decliner, id, referral).throwOnError();
  await decliner.client.from('event_rsvps').update({ status: 'not_going' }).eq('event_id', id).throwOnError();
  await answer(ana, id).throwOnError();
  await answer(waiter, id, { ...referral, status: 'waitlist', visibility: 'private' }).throwOnError();

  expect(await guestsSeenBy(ben, id)).toEqual([ana.id]);
  expect(await guestsSeenBy(ana, id)).toEqual([decliner.id, ana.id]);
  expect(await guestsSeenBy(host, id)).toEqual([decliner.id, ana.id, waiter.id]);

  for (const member of [host, promoter, waiter]) {
    expect((await member.client.from('event_rsvps').select('referred_by_user_id')).error?.code).toBe('42501');
  }
  const countFor = async (member: Member) =>
    (await member.client.rpc('get_my_referral_count', { p_event_id: id })).data;
  expect([await countFor(promoter), await countFor(host)]).toEqual([2, 0]);
});

test("hosts can't raise the activity of their own event, and a guest with many comments counts once", async () => {
  const id = await hostEvent();
  const say = (member: Member, times: number) =>
    backend.sql(
      `insert into content_comments (user_id, content_type, content_id, body)
       select $1, 'event', $2, 'Hot!' from generate_series(1, $3)`,
      [member.id, id, times],
    );
  const readPulse = async () =>
    (
      await ben.client
        .rpc('get_event_pulse_v1', { p_event_ids: [id] })
        .single()
        .throwOnError()
    ).data.pulse_score;

  await say(host, 34);
  expect(await readPulse()).toBe(0);
  await say(ana, 34);
  expect(await readPulse()).toBe(3);
});

test("a check-in is possible only at the right place and time, and raises the event's activity", async () => {
  const venue = { lat: 30.2672, lng: -97.7431 };
  const [live, tomorrow, hidden] = await Promise.all([
    hostEvent({ ...venue, starts_at: hoursFromNow(-1) }),
    hostEvent(venue),
    hostEvent({ visibility: 'private' }),
  ]);
  const checkIn = (eventId: string, lat: number, accuracy = 20) =>
    ana.client.rpc('check_in_at_event', {
      p_event_id: eventId,
      p_lat: lat,
      p_lng: venue.lng,
      p_accuracy_m: accuracy,
    });

  expect((await checkIn(live, 30.28)).error?.message).toBe('too_far_from_venue');
  expect((await checkIn(live, 30.268, 500)).error?.message).toBe('gps_accuracy_too_low');
  expect((await checkIn(tomorrow, 30.268)).error?.message).toBe('checkin_closed');
  expect((await checkIn(live, 30.268)).data).toMatchObject({ accepted: true });
  await checkIn(live, 30.268).throwOnError();
  await Promise.all([ana, ben, host].map((member) => answer(member, live)));

  const { data } = await backend
    .guest()
    .rpc('get_event_pulse_v1', { p_event_ids: [live, tomorrow, hidden] })
    .order('pulse_score');
  expect(data).toMatchObject([
    { event_id: tomorrow, pulse_score: 0, pulse_tier: 'quiet' },
    { event_id: live, pulse_score: 3 * 5 + 20 + 15, pulse_tier: 'trending' },
  ]);
});

test('making an RSVP private also hides an earlier check-in, and withdrawing the RSVP ends the check-in', async () => {
  const id = await hostEvent({ lat: 30.2, lng: -97.7, starts_at: hoursFromNow(-1) });
  await backend.sql('insert into profiles (id) values ($1) on conflict do nothing', [ana.id]);
  const setVisibility = (visibility: string) =>
    ana.client.from('event_rsvps').update({ visibility }).eq('event_id', id).throwOnError();
  const tracesSeenByBen = () =>
    backend.sqlAs(ben)(
      `select from event_checkins where event_id = $1
       union all select from pulse_activity where event_id = $1 and activity_type = 'check_in'`,
      [id],
    );
  await ana.client
    .rpc('check_in_at_event', { p_event_id: id, p_lat: 30.2, p_lng: -97.7, p_accuracy_m: 20 })
    .throwOnError();

  await answer(ana, id, { visibility: 'private' }).throwOnError();
  expect(await tracesSeenByBen()).toHaveLength(0);
  await setVisibility('public');
  expect(await tracesSeenByBen()).toHaveLength(2);
  await setVisibility('private');
  expect(await tracesSeenByBen()).toHaveLength(0);

  await ana.client.from('event_rsvps').delete().eq('event_id', id).throwOnError();
  expect((await ana.client.rpc('get_event_standing', { p_event_id: id }).single()).data).toMatchObject({
    is_checked_in: false,
    here_now_count: 0,
  });
});

test("a host who was blocked by a guest can't see that the guest is there", async () => {
  const id = await hostEvent({ lat: 30.2, lng: -97.7, starts_at: hoursFromNow(-1) });
  const guest = await backend.createMember();
  await guest.client
    .rpc('check_in_at_event', { p_event_id: id, p_lat: 30.2, p_lng: -97.7, p_accuracy_m: 20 })
    .throwOnError();
  const seenByHost = async () => [
    (await host.client.from('event_checkins').select('user_id').eq('event_id', id)).data?.length,
    (await host.client.rpc('get_people_here_now', { p_event_id: id })).data?.length,
  ];
  expect(await seenByHost()).toEqual([1, 1]);

  await guest.client.from('user_blocks').insert({ blocker_id: guest.id, blocked_id: host.id }).throwOnError();
  expect(await seenByHost()).toEqual([0, 0]);
});

test.each([
  ['after', 'turned private', { visibility: 'private' }],
  ['before', 'turned private', { visibility: 'private' }],
  ['after', 'moved to a home', { venue_name: '12 Oak Lane' }],
  ['before', 'moved to a home', { venue_name: '12 Oak Lane' }],
])(
  'a guest who was blocked %s the event %s gives their place to the next one, and can’t take another',
  async (order, _, change) => {
    const id = await hostEvent({ listed_capacity: 1 });
    const guest = await backend.createMember();
    await answer(guest, id).throwOnError();
    await answer(ana, id, { status: 'waitlist' }).throwOnError();
    const block = { blocker_id: host.id, blocked_id: guest.id };
    const steps = [
      () => host.client.from('watch_events').update(change).eq('id', id).throwOnError(),
      () => host.client.from('user_blocks').insert(block).throwOnError(),
    ];
    for (const step of order === 'after' ? steps : steps.toReversed()) await step();

    await backend.runJob('continue-work');
    expect((await answer(guest, id, { status: 'waitlist' })).error?.message).toBe('event_access_denied');
    const rsvps = await backend.sql(
      `select r.user_id, r.status, going_count from event_rsvps r join watch_events e on e.id = event_id
       where event_id = $1`,
      [id],
    );
    expect(rsvps).toEqual([{ user_id: ana.id, status: 'going', going_count: 1 }]);
  },
);

test('a cancelled event has no checked-in guests any more', async () => {
  const id = await hostEvent({ lat: 30.2, lng: -97.7, starts_at: hoursFromNow(-1) });
  await ana.client
    .rpc('check_in_at_event', { p_event_id: id, p_lat: 30.2, p_lng: -97.7, p_accuracy_m: 20 })
    .throwOnError();
  const countHere = async () => [
    (await host.client.rpc('get_event_standing', { p_event_id: id }).single()).data?.here_now_count,
    (await host.client.rpc('get_people_here_now', { p_event_id: id })).data?.length,
  ];
  expect(await countHere()).toEqual([1, 1]);
  await backend.sql(`update watch_events set status = 'cancelled' where id = $1`, [id]);
  expect(await countHere()).toEqual([0, 0]);
});

test('a deleted member is no longer counted as a guest, but a guest whom they referred still is', async () => {
  const leaver = await backend.createMember();
  const [theirs, other] = await Promise.all([
    hostEvent({ created_by: leaver.id, visibility: 'private' }),
    hostEvent(),
  ]);
  await Promise.all([answer(leaver, theirs).throwOnError(), answer(leaver, other).throwOnError()]);
  await answer(ana, other, { referred_by_user_id: leaver.id }).throwOnError();

  expect((await backend.service().auth.admin.deleteUser(leaver.id)).error).toBeNull();
  expect(await goingCount(other)).toBe(1);
});

test("a guest who was turned away can't respond again, until a host invites them", async () => {
  const eventId = await hostEvent();
  await answer(ana, eventId);
  const [rsvp] = await backend.sql<{ id: string }>('select id from event_rsvps where event_id = $1', [
    eventId,
  ]);
  await host.client.rpc('respond_to_guest_request', { p_rsvp_id: rsvp?.id ?? null, p_decision: 'denied' });

  await ana.client.from('event_rsvps').delete().eq('event_id', eventId);
  await answer(ana, eventId);

  expect(await backend.sql('select approval_status from event_rsvps where event_id = $1', [eventId])).toEqual(
    [{ approval_status: 'denied' }],
  );

  const inviteBy = (member: Member) =>
    member.client.rpc('send_event_invite', { p_event_id: eventId, p_invitee_id: ana.id }).throwOnError();
  const listInvites = async () => (await ana.client.rpc('get_pending_event_invites')).data;
  await inviteBy(ben);
  expect(await listInvites()).toEqual([]);
  const { data: id } = await inviteBy(host);
  expect(await listInvites()).toContainEqual(expect.objectContaining({ id }));
  await answer(ana, eventId).throwOnError();
});

test('when a host starts to require approval, earlier guests keep their places, but need approval to bring more people', async () => {
  const id = await hostEvent({ plus_ones_allowed: true, venue_address: '12 Oak Lane', listed_capacity: 3 });
  const decliner = await backend.createMember();
  const change = (member: Member, columns: Partial<TablesInsert<'event_rsvps'>>) =>
    member.client
      .from('event_rsvps')
      .update(columns)
      .match({ event_id: id, user_id: member.id })
      .select('id, approval_status')
      .single();
  const decide = (p_rsvp_id: string, p_seen_plus_ones?: number) =>
    host.client.rpc('respond_to_guest_request', { p_rsvp_id, p_decision: 'approved', p_seen_plus_ones });
  const reach = async (member: Member) => [
    (await member.client.rpc('can_access_event', { p_event_id: id })).data,
    (await member.client.from('event_exact_locations').select().eq('event_id', id)).data?.length,
  ];
  await answer(decliner, id, { status: 'not_going' }).throwOnError();
  await answer(ana, id).throwOnError();
  await host.client
    .from('watch_events')
    .update({ guest_approval_required: true })
    .eq('id', id)
    .throwOnError();

  // A guest who declined must ask again, like a new guest.
  const { data: asked } = await change(decliner, { status: 'going' }).throwOnError();
  expect(asked.approval_status).toBe('pending');
  // Guests with a place need approval for a larger party. If there is no room for it, the change is refused.
  expect((await change(ana, { plus_one_count: 5 })).error?.message).toBe('event_full');
  expect(await reach(ana)).toEqual([true, 1]);
  await change(ana, { plus_one_count: 2 }).throwOnError();
  const { data: alone } = await change(ana, { plus_one_count: 0 }).throwOnError();
  expect(alone.approval_status).toBe('auto_approved');
  const { data: grown } = await change(ana, { plus_one_count: 2 }).throwOnError();
  expect(grown.approval_status).toBe('pending');
  expect((await decide(grown.id, 1)).error?.message).toBe('guest_request_changed');

  await host.client.from('watch_events').update({ visibility: 'private' }).eq('id', id).throwOnError();
  expect(await reach(ana)).toEqual([false, 0]);
  await decide(grown.id, 2).throwOnError();
  expect([await reach(ana), await reach(decliner)]).toEqual([
    [true, 1],
    [false, 0],
  ]);
});

test("responding in another member's name doesn't reveal whether that member has the last place", async () => {
  const id = await hostEvent({ listed_capacity: 1 });
  await answer(ben, id, { visibility: 'private' }).throwOnError();

  const forGuest = await answer(ana, id, { user_id: ben.id });
  const forAbsentee = await answer(ana, id, { user_id: host.id });

  expect(forGuest.error?.code).toBe('42501');
  expect(forAbsentee.error).toEqual(forGuest.error);
});

test.each(['public', 'private'])(
  'a promoter who is removed from a %s event keeps their RSVP only if a host approved it',
  async (visibility) => {
    const id = await hostEvent({ visibility, guest_approval_required: true });
    const team = { event_id: id, role: 'promoter', can_manage_guests: true };
    await host.client
      .from('event_hosts')
      .insert([ana, ben].map((member) => ({ ...team, user_id: member.id })))
      .throwOnError();
    const approve = async (guest: Member, by: Member) => {
      const { data } = await answer(guest, id).throwOnError();
      expect(data.approval_status).toBe('pending');
      const decision = { p_rsvp_id: data.id, p_decision: 'approved' };
      await by.client.rpc('respond_to_guest_request', decision).throwOnError();
    };
    await approve(ana, host);
    await approve(ben, ana);

    await host.client.from('event_hosts').delete().match(team).throwOnError();

    expect(await guestsSeenBy(host, id)).toEqual([ana.id]);
  },
);

describe('losing access', () => {
  async function inviteHome(visibility: string) {
    const guest = await backend.createMember();
    const id = await hostEvent({ visibility, venue_address: '12 Oak Lane' });
    const invite = await host.client.rpc('send_event_invite', { p_event_id: id, p_invitee_id: guest.id });
    const accept = () =>
      guest.client.rpc('respond_to_event_invite_atomic', {
        p_invite_id: invite.data,
        p_event_id: id,
        p_response: 'accepted',
        p_rsvp_intent: 'going',
      });
    async function findReach() {
      const event = await guest.client.from('watch_events').select('id').eq('id', id).throwOnError();
      const address = await guest.client.from('event_exact_locations').select().throwOnError();
      const room = await guest.client.rpc('can_access_event', { p_event_id: id });
      return { event: event.data.length > 0, room: room.data, address: address.data.length > 0 };
    }

    await accept().throwOnError();
    expect(await findReach()).toEqual({ event: true, room: true, address: true });
    return { guest, id, accept, findReach };
  }

  test.each(['private', 'event_only'])(
    'a guest whom the host refused can still read a %s event, but nothing more',
    async (visibility) => {
      const { id, accept, findReach } = await inviteHome(visibility);
      const rsvp = await host.client
        .from('event_rsvps')
        .select('id')
        .eq('event_id', id)
        .single()
        .throwOnError();

      await host.client.rpc('respond_to_guest_request', { p_rsvp_id: rsvp.data.id, p_decision: 'denied' });

      expect((await accept()).data).toMatchObject({ approval_status: 'denied' });
      expect(await findReach()).toEqual({ event: true, room: false, address: false });
    },
  );

  test.each([
    ['public', true],
    ['event_only', false],
    ['private', false],
  ])(
    'a guest whom the host blocked sees only the public information of a %s event',
    async (visibility, isOpen) => {
      const { guest, findReach } = await inviteHome(visibility);

      await host.client
        .from('user_blocks')
        .insert({ blocker_id: host.id, blocked_id: guest.id })
        .throwOnError();

      expect(await findReach()).toEqual({ event: isOpen, room: isOpen, address: false });
    },
  );
});
