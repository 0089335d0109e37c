import { sampleMemberId } from '@dev/sample-data/runner/sampleIds';
import { setUpApp } from '@dev/testing/appBackend';
import { initI18n } from '@i18n/i18n';

import { fetchCityAttendance, fetchPulseRsvpActivity } from './activityReads';
import { fetchPulseEventCards } from './cards/cardReads';
import { fetchPulseLiveClips, fetchPulsePosts } from './content/contentReads';

const app = setUpApp({ sampleData: true });
beforeAll(() => initI18n('en'));

it('fills a guest’s feed and a public profile from the sample data', async () => {
  const cityKey = 'nyc-new-jersey';
  const reads = await Promise.all([
    fetchPulseEventCards({ cityKey }),
    fetchPulseEventCards(),
    fetchPulseRsvpActivity({ cityKey }),
    fetchPulsePosts({ cityKey }),
    fetchPulseLiveClips(),
  ]);
  for (const { items } of reads) expect(items.length).toBeGreaterThan(10);

  const { data } = await app.backend
    .guest()
    .rpc('get_public_user_profile', { p_target_user_id: sampleMemberId('maya') });
  expect(data).toMatchObject({
    pulseClips: expect.arrayContaining([expect.objectContaining({ mediaType: 'image' })]),
  });
});

it('shows who is going out, even if there are many comments', async () => {
  const cityKey = 'nyc-new-jersey';
  await app.backend.sql(
    `insert into pulse_activity (actor_user_id, event_id, activity_type)
    select p.id, e.id, 'comment' from (select id from watch_events where city_key = $1 and status = 'published' limit 1) e,
      (select id from profiles limit 30) p
    on conflict do nothing`,
    [cityKey],
  );
  const { items } = await fetchPulseRsvpActivity({ cityKey });
  expect(items.filter(({ activityType }) => activityType === 'rsvp').length).toBeGreaterThan(5);
  const interested = await fetchCityAttendance(cityKey, 'interested');
  expect(new Set(interested.map(({ rsvpStatus }) => rsvpStatus))).toEqual(new Set(['maybe']));
});

it('returns the last loaded cards or an error when the backend is down, never another city’s cards', async () => {
  const good = await fetchPulseEventCards({ cityKey: 'miami' });
  app.goOffline();
  const [miami, toronto] = await Promise.all([
    fetchPulseEventCards({ cityKey: 'miami', forceRefresh: true }),
    fetchPulseEventCards({ cityKey: 'toronto' }),
  ]);
  expect(miami).toMatchObject({ items: good.items, debugReason: 'city_discovery_last_good' });
  expect(toronto).toMatchObject({ items: [], sourceStatus: 'fallback' });
});
