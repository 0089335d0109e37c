import type { Member } from '@dev/backend/testing/backendKit';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

const backend = setUpTestBackend();
let host: Member;
let friend: Member;

beforeAll(async () => {
  [host, friend] = await Promise.all([backend.createMember(), backend.createMember()]);
});

const answer = (member: Member, eventId: string, status: string) =>
  member.client.from('event_rsvps').insert({ event_id: eventId, user_id: member.id, status }).throwOnError();

describe('when an event at a home turns private, it', () => {
  const invite = (from: Member, guest: Member, eventId: string) =>
    from.client.rpc('send_event_invite', { p_event_id: eventId, p_invitee_id: guest.id }).throwOnError();
  const setFriendAsHost = (isHost: boolean, eventId: string) =>
    isHost
      ? host.client.from('event_hosts').insert({ event_id: eventId, user_id: friend.id }).throwOnError()
      : host.client
          .from('event_hosts')
          .delete()
          .match({ event_id: eventId, user_id: friend.id })
          .throwOnError();

  /** Responds to the event and its invitations, and returns whether the guest could read the address afterwards. */
  async function findAddress({ id, client }: Member, eventId: string): Promise<boolean> {
    const rsvps = () => client.from('event_rsvps');
    await rsvps().insert({ event_id: eventId, user_id: id, status: 'going' });
    await rsvps().update({ status: 'going' }).eq('event_id', eventId);
    const { data: invites } = await client.from('event_invites').select('id').throwOnError();
    for (const { id: inviteId } of invites) {
      await client.rpc('respond_to_event_invite_atomic', {
        p_invite_id: inviteId,
        p_event_id: eventId,
        p_response: 'accepted',
        p_rsvp_intent: 'going',
      });
    }
    const { data } = await client
      .from('event_exact_locations')
      .select()
      .eq('event_id', eventId)
      .throwOnError();
    return data.length > 0;
  }

  test.each<[string, boolean, (guest: Member, eventId: string) => PromiseLike<unknown>]>([
    ['excludes a guest who declined', false, (guest, id) => answer(guest, id, 'not_going')],
    ['excludes somebody whom another guest invited', false, (guest, id) => invite(friend, guest, id)],
    ['still admits a guest who said "maybe"', true, (guest, id) => answer(guest, id, 'maybe')],
    [
      'still admits somebody whom a co-host invited before leaving',
      true,
      async (guest, id) => {
        await setFriendAsHost(true, id);
        await invite(friend, guest, id);
        await setFriendAsHost(false, id);
      },
    ],
    [
      'admits somebody whom a guest invited again after becoming a co-host',
      true,
      async (guest, id) => {
        await invite(friend, guest, id);
        await setFriendAsHost(true, id);
        await invite(friend, guest, id);
      },
    ],
  ])('%s', async (_, isLetIn, approach) => {
    const guest = await backend.createMember();
    const eventId = await insertEvent(backend, { created_by: host.id, venue_address: '12 Oak Lane' });
    await approach(guest, eventId);

    await host.client.from('watch_events').update({ visibility: 'private' }).eq('id', eventId).throwOnError();

    expect(await findAddress(guest, eventId)).toBe(isLetIn);
  });
});

test("a member's privacy setting decides who sees them in the guest list, but they are always counted", async () => {
  const [ana, follower, fellow] = await Promise.all([
    backend.createMember(),
    backend.createMember(),
    backend.createMember(),
  ]);
  await backend.sql('insert into profiles (id) values ($1)', [ana.id]);
  const venue = { lat: 30.2, lng: -97.7 };
  const eventId = await insertEvent(backend, { created_by: host.id, starts_at: hoursFromNow(-1), ...venue });
  await Promise.all([answer(ana, eventId, 'going'), answer(fellow, eventId, 'going')]);
  await ana.client
    .rpc('check_in_at_event', { p_event_id: eventId, p_lat: venue.lat, p_lng: venue.lng, p_accuracy_m: 10 })
    .throwOnError();
  await follower.client
    .from('user_follows')
    .insert({ user_id: follower.id, subject_type: 'user', subject_key: ana.id })
    .throwOnError();

  const readers = { signedOut: null, member: friend, follower, fellow, host };
  async function whoFinds(traces: string): Promise<string[]> {
    const found = await Promise.all(
      Object.entries(readers).map(async ([name, reader]) =>
        (await backend.sqlAs(reader)(traces, [eventId, ana.id])).length > 0 ? [name] : [],
      ),
    );
    return found.flat();
  }

  const members = ['member', 'follower', 'fellow', 'host'];
  for (const [mode, onList, plans] of [
    ['public', ['signedOut', ...members], ['signedOut', ...members]],
    ['event_only', members, ['follower']],
    ['private', ['follower', 'fellow', 'host'], []],
  ] as const) {
    await ana.client
      .rpc('update_my_privacy_patches', { p_profiles: { privacy_visibility: mode } })
      .throwOnError();
    await backend.runJob('continue-work');

    expect({
      mode,
      onList: await whoFinds('select from event_rsvps where event_id = $1 and user_id = $2'),
      here: await whoFinds(`select from event_checkins where event_id = $1 and user_id = $2
        union all select from pulse_activity
        where event_id = $1 and actor_user_id = $2 and activity_type = 'check_in'`),
      plans: await whoFinds(`select from pulse_activity
        where event_id = $1 and actor_user_id = $2 and activity_type = 'rsvp' and visibility = 'public'`),
    }).toEqual({ mode, onList, here: onList.filter((reader) => reader !== 'signedOut'), plans });
  }

  // If two guests respond at the same moment, the job counts the second one.
  await backend.runJob('continue-work');
  const counted = await backend.sqlAs(null)(
    `select to_jsonb(counts) as row from watch_event_counts counts where watch_event_id = $1
    union all select * from get_events_for_city_experience_v1('austin')
    union all select jsonb_array_elements(get_map_entities_in_bbox(30, 31, -98, -97, 12) -> 'events')`,
    [eventId],
  );
  const whole = { row: { going_count: 2, here_now_count: 1 } };
  expect(counted).toMatchObject([whole, whole, whole]);
});
