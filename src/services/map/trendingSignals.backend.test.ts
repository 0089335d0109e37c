import { setUpApp } from '@dev/testing/appBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';
import { buildEvent } from '@dev/testing/fixtures/events';
import { buildPin } from '@dev/testing/fixtures/places';

import { enrichMapPins } from '@/domain/map/data/socialSignals';

import { fetchTrendingPlaceSignals } from './trendingSignals';

const app = setUpApp();

it('marks a venue as trending after three people have just joined its event', async () => {
  const id = await insertEvent(app.backend, { city_key: 'miami' });
  const event = buildEvent({ id });

  async function join() {
    const member = await app.backend.createMember();
    await app.backend.sql(
      `insert into profiles (id, display_name) values ($1, 'Ana') on conflict (id) do update set display_name = 'Ana'`,
      [member.id],
    );
    await member.client
      .from('event_rsvps')
      .insert({ event_id: id, user_id: member.id, status: 'going' })
      .throwOnError();
  }
  async function readChips() {
    const [pin] = enrichMapPins([buildPin({ placeId: event.venue.id })], {
      events: [event],
      friendsGoing: new Map(),
      livePlaceIds: new Set(),
      trending: await fetchTrendingPlaceSignals('miami'),
    });
    return pin?.chipTags;
  }

  await Promise.all([join(), join()]);
  expect(await readChips()).not.toContain('Trending');
  await join();
  expect(await readChips()).toContain('Trending');
});
