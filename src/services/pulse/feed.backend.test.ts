import { sampleMemberId } from '@dev/sample-data/runner/sampleIds';
import { setUpApp } from '@dev/testing/appBackend';
import { initI18n } from '@i18n/i18n';

import { fetchPulseRsvpActivity } from './activityReads';
import { fetchPulseEventCards } from './cards/cardReads';
import { fetchPulseLiveClips, fetchPulsePosts } from './content/contentReads';

const app = setUpApp({ sampleData: true });
beforeAll(() => initI18n('en'));

it('fills a guest’s feed and a public profile from the sample world', async () => {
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

it('answers the last good cards or a failure when the backend is down, never another city’s', async () => {
  const good = await fetchPulseEventCards({ cityKey: 'miami' });
  app.goOffline();
  const [miami, toronto] = await Promise.all([
    fetchPulseEventCards({ cityKey: 'miami', forceRefresh: true }),
    fetchPulseEventCards({ cityKey: 'toronto' }),
  ]);
  expect(miami).toMatchObject({ items: good.items, debugReason: 'city_discovery_last_good' });
  expect(toronto).toMatchObject({ items: [], sourceStatus: 'fallback' });
}, 60_000);
