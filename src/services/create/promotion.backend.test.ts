import { setUpApp } from '@dev/testing/appBackend';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { fetchPromotableContentByType } from './promotableReads';
import { submitContentPromotionRequest } from './promotionRequest';

const app = setUpApp();
const sql = (text: string, values: unknown[] = []) => app.backend.sql(text, values);
const choices = { cityKey: 'austin', audience: 'nearby' };

test('members can promote only their own public content, and each request is stored once', async () => {
  const member = await app.signInNewMember();
  await sql(`insert into profiles (id, username) values ($1, 'maker')`, [member.id]);
  const mine = { created_by: member.id, status: 'published' };
  const running = await insertEvent(app.backend, { ...mine, starts_at: hoursFromNow(-3) });
  const over = await insertEvent(app.backend, { ...mine, starts_at: hoursFromNow(-5) });
  const secret = await insertEvent(app.backend, { ...mine, visibility: 'private' });
  const foreign = await insertEvent(app.backend, { status: 'published' });
  await sql(
    `insert into pulse_posts (creator_id, content_text, city_key, event_id) values
      ($1, 'Doors are open', 'austin', $2), ($1, 'Just for us', 'austin', $3)`,
    [member.id, running, secret],
  );

  expect(await fetchPromotableContentByType('event')).toMatchObject({ data: [{ id: running }] });
  const posts = await fetchPromotableContentByType('post_update');
  expect(posts).toMatchObject({ data: [{ title: 'Doors are open' }] });
  expect(await fetchPromotableContentByType('clip')).toMatchObject({ data: [] });

  const request = { contentType: 'event', ...choices } as const;
  const first = await submitContentPromotionRequest({ ...request, contentId: running });
  expect(first).toMatchObject({ ok: true });
  expect(await submitContentPromotionRequest({ ...request, contentId: running })).toEqual(first);
  for (const contentId of [over, secret, foreign, 'local-event'])
    expect(await submitContentPromotionRequest({ ...request, contentId })).toMatchObject({ ok: false });
  expect(
    await submitContentPromotionRequest({ ...request, contentId: running, cityKey: 'atlantis' }),
  ).toMatchObject({ ok: false });

  await sql(`update private.promotion_requests set status = 'approved'`);
  expect(await sql(`select metadata ->> 'pipeline_type' as type from user_notifications`)).toContainEqual({
    type: 'promotion_approved',
  });
});

test('only members with access to venue promotions can store an event as a venue promotion', async () => {
  const member = await app.signInNewMember();
  const { client } = member;
  const event = {
    created_by: member.id,
    title: 'Match night',
    starts_at: hoursFromNow(24),
    city_key: 'austin',
  };
  const promo = { event_category: 'world_cup_venue_promo' };
  const store = () => client.from('watch_events').insert({ ...event, ...promo });

  expect((await store()).error?.message).toBe('venue_promo_access_required');
  await client.from('watch_events').insert(event).throwOnError();
  const changed = await client.from('watch_events').update(promo).eq('created_by', member.id);
  expect(changed.error?.message).toBe('venue_promo_access_required');

  await sql(`insert into private.platform_roles values ($1, 'promoter')`, [member.id]);
  expect((await store()).error).toBeNull();
});
