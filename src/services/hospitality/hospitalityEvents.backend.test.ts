import { setUpApp } from '@dev/testing/appBackend';

import { getSupabase } from '@/core/backend/client';
import { mapHospitalityEventToDiscoveryEvent } from '@/domain/hospitality/listingAsEvent';
import { checkEventRoomAccess } from '@/services/event-room/roomAccess';

import { fetchHospitalityEventById, fetchHospitalityEventsForCity } from './hospitalityEvents';
import { readHospitalityRpc } from './procedureVersions';

const app = setUpApp();

test('only a published listing appears in its city, can be opened and has a room', async () => {
  const [published, hidden] = await app.backend.sql<{ id: string }>(
    `with owner as (insert into hospitality_groups (name) values ('Palma') returning id)
     insert into hospitality_events (source_group_id, is_published, title, starts_at, city_key, display_image_url)
     select id, shown, 'Sunday Brunch', now() + interval '1 day', 'miami', 'https://example.com/a.jpg'
     from owner, unnest(array[true, false]) as shown returning id`,
  );
  const list = await fetchHospitalityEventsForCity({ cityKey: 'miami' });
  expect(list.ok && list.data.map((listing) => mapHospitalityEventToDiscoveryEvent(listing))).toMatchObject([
    {
      id: `hospitality:${published?.id}`,
      category: 'food',
      image: '',
      venue: { name: 'Palma', location: { coordinates: [0, 0] } },
    },
  ]);
  expect(await fetchHospitalityEventById(hidden?.id ?? '')).toMatchObject({ ok: true, data: null });
  expect(
    await Promise.all([published, hidden].map((row) => checkEventRoomAccess(row?.id ?? '', null))),
  ).toEqual(['allowed', 'denied']);
});

test.each([
  ['the newer version is missing', ['_v2'], ['_v2', '', '']],
  ['both versions are missing', ['_v2', ''], ['_v2', '']],
  ['no version is missing', [], ['_v2', '_v2']],
])('when %s, a second read calls only existing procedures', async (_, missing: string[], expected) => {
  const asked: string[] = [];
  const call = async (version: string) => {
    asked.push(version);
    return { data: [], error: missing.includes(version) ? { code: 'PGRST202', message: '' } : null };
  };
  await readHospitalityRpc(getSupabase(), 'city', call, true);
  await readHospitalityRpc(getSupabase(), 'city', call);
  expect(asked).toEqual(expected);
});
