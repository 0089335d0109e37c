import type { Member } from '@dev/backend/testing/backendKit';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import type { TablesInsert } from '@/core/backend/database.generated';

const backend = setUpTestBackend();

const answer = ({ client, id }: Member, eventId: string, status = 'going') =>
  client.from('event_rsvps').insert({ event_id: eventId, user_id: id, status }).throwOnError();

async function merge(eventId: string, standingId: string) {
  await backend.sql('update watch_events set duplicate_of_event_id = $2 where id = $1', [
    eventId,
    standingId,
  ]);
  await backend.runJob('continue-work');
}

const countsOf = async (eventId: string) => {
  const [event] = await backend.sql(
    `select going_count, maybe_count, save_count, taken_places,
       (select count(*)::int from watch_event_participations where watch_event_id = e.id) as participations,
       (select count(*)::int from event_room_plans where event_id = e.id) as plans
     from watch_events e where id = $1`,
    [eventId],
  );
  return event && Object.values(event);
};

test("members' RSVPs, saves and plans are moved from a merged listing to the remaining one, without notifications", async () => {
  const startsAt = { starts_at: hoursFromNow(24) };
  const [merged, standing] = [await insertEvent(backend, startsAt), await insertEvent(backend, startsAt)];
  const [ana, ben] = [await backend.createMember(), await backend.createMember()];
  await answer(ana, merged);
  await answer(ben, merged);
  await answer(ben, standing, 'maybe');
  for (const id of [merged, standing])
    await ana.client.from('event_saves').insert({ user_id: ana.id, event_id: id }).throwOnError();
  await backend.sql(
    `insert into event_room_plans (event_id, user_id, plan_type, title) values ($1, $2, 'other', 'Tacos first')`,
    [merged, ana.id],
  );
  const heardAndEarned = () =>
    backend.sql(
      `select user_id, events_joined_points,
         (select count(*)::int from user_notifications n where n.user_id = t.user_id) as told
       from fan_score_totals t where user_id in ($1, $2) order by user_id`,
      [ana.id, ben.id],
    );
  const before = await heardAndEarned();

  await merge(merged, standing);
  expect(await countsOf(standing)).toEqual([1, 1, 1, 1, 2, 1]);
  expect(await countsOf(merged)).toEqual([0, 0, 0, 0, 0, 0]);
  expect(await heardAndEarned()).toEqual(before);

  // A screen that was already open still shows the merged listing.
  const late = await backend.createMember();
  await answer(late, merged);
  await late.client.from('event_saves').insert({ user_id: late.id, event_id: merged }).throwOnError();
  await backend.runJob('continue-work');
  expect(await countsOf(standing)).toEqual([2, 1, 2, 2, 3, 1]);
  expect(await countsOf(merged)).toEqual([0, 0, 0, 0, 0, 0]);
});

test('notifications about a merged listing disappear if the member sends an RSVP to the remaining listing, or if that listing is cancelled', async () => {
  const [merged, standing] = [await insertEvent(backend), await insertEvent(backend)];
  const [ana, ben, cleo] = await Promise.all([1, 2, 3].map(() => backend.createMember()));
  if (!ana || !ben || !cleo) throw new Error('Not everybody came');
  await backend.sql(`insert into profiles (id, display_name) select unnest($1::uuid[]), 'Guest'`, [
    [ana.id, ben.id, cleo.id],
  ]);
  await answer(ana, merged);
  for (const { id } of [ben, cleo])
    await ana.client.rpc('send_event_invite', { p_event_id: merged, p_invitee_id: id }).throwOnError();
  const offers = async () => {
    const reads = await Promise.all(
      [ana, ben, cleo].map(({ client }) => client.rpc('get_my_notifications').throwOnError()),
    );
    return reads.map(({ data }) => data.filter(({ entity_id: id }) => id === merged).length);
  };

  await merge(merged, standing);
  expect(await offers()).toEqual([1, 1, 1]);
  await answer(ben, standing);
  expect(await offers()).toEqual([1, 0, 1]);
  await backend.sql("update watch_events set status = 'cancelled' where id = $1", [standing]);
  expect(await offers()).toEqual([0, 0, 0]);
});

test.each<[name: string, standing: Partial<TablesInsert<'watch_events'>>, told: string[]]>([
  ['another name for the place', { venue_name: 'Town Hall Brooklyn', lat: 40.7001 }, []],
  ['another time', { starts_at: hoursFromNow(25) }, ['event_time']],
  ['another time and place', { starts_at: hoursFromNow(25), lat: 40.8 }, ['event_time_place']],
  ['no date', { status: 'postponed' }, ['event_postponed']],
])(
  'if the remaining listing has %s, guests of the merged listing get the right notification, or none',
  async (_name, standing, told) => {
    const listing = { starts_at: hoursFromNow(24), venue_name: 'Brooklyn Town Hall', lat: 40.7, lng: -73.9 };
    const [merged, other] = [
      await insertEvent(backend, listing),
      await insertEvent(backend, { title: 'Salsa on the Roof', ...listing, ...standing }),
    ];
    const [ana, ben] = [await backend.createMember(), await backend.createMember()];
    await backend.sql(`insert into profiles (id, display_name) select unnest($1::uuid[]), 'Guest'`, [
      [ana.id, ben.id],
    ]);
    await answer(ana, merged);
    await answer(ben, merged, 'not_going');
    await merge(merged, other);
    const notices = await backend.sql(
      `select user_id, metadata ->> 'told' as told, metadata -> 'i18n_params' ->> 'target' as name
     from user_notifications where entity_id = $1`,
      [other],
    );
    expect(notices).toEqual(told.map((kind) => ({ user_id: ana.id, told: kind, name: 'Rooftop Salsa' })));
  },
);

test('a listing whose host approves the guests gets no new guests when another listing is merged into it', async () => {
  const [merged, standing] = [
    await insertEvent(backend),
    await insertEvent(backend, { guest_approval_required: true }),
  ];
  await answer(await backend.createMember(), merged);
  await merge(merged, standing);
  expect(await countsOf(standing)).toEqual([0, 0, 0, 0, 0, 0]);
  expect(await countsOf(merged)).toEqual([1, 0, 0, 1, 1, 0]);
});
