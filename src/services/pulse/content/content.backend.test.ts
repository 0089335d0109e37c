import { randomUUID } from 'node:crypto';

import type { Member } from '@dev/backend/testing/backendKit';
import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';
import { insertUpload } from '@dev/testing/fixtures/backendUploads';

import { delay } from '@/core/async/timeout';
import type { TablesInsert } from '@/core/backend/database.generated';

import { recordPulseEventSignal } from '../eventSignals';
import {
  notifyLocalPulseContentPublished,
  PULSE_FEED_QUIET_PERIOD_MS,
  startPulseFeedVisits,
  subscribeToPulseFeedUpdates,
} from '../feedUpdates';
import { fetchPulseLiveClips, fetchPulsePostById, fetchPulsePosts } from './contentReads';
import { reportPulseContent } from './contentReports';
import { moderatePulseContent } from './moderation';
import { createPulsePost, withdrawPulsePost } from './postWrites';
import { beginPublicationAttempt } from './publications';

const app = setUpApp();
const { backend } = app;
let ana: Member;
let ben: Member;
let admin: Member;

async function createNamed(name: string, role = 'member') {
  const member = await backend.createMember();
  await backend.service().from('profiles').upsert({ id: member.id, display_name: name, role }).throwOnError();
  return member;
}

async function anaAddsClip(columns: Partial<TablesInsert<'pulse_clips'>> = {}) {
  const media_url = `asset:${await insertUpload(backend, ana.id, 'queued')}`;
  const clip = { creator_id: ana.id, media_url, ...columns };
  return (await ana.client.from('pulse_clips').insert(clip).select('id').single().throwOnError()).data.id;
}

beforeAll(async () => {
  [ana, ben, admin] = await Promise.all([
    createNamed('Ana'),
    createNamed('Ben'),
    createNamed('Mod', 'admin'),
  ]);
});
beforeEach(async () => {
  await backend.sql('delete from pulse_posts; delete from pulse_clips');
  await app.signIn(ana);
});

it('stores a post only once and under its author’s name, even if it is sent twice', async () => {
  const post = { body: 'See you there', cityKey: 'austin' };
  const attempt = beginPublicationAttempt();
  const [first, second] = await Promise.all([createPulsePost(post, attempt), createPulsePost(post, attempt)]);

  expect(first.ok).toBe(true);
  expect(second).toEqual(first);
  expect((await fetchPulsePosts({ cityKey: 'austin' })).items).toMatchObject([{ creatorName: 'Ana' }]);
});

it('shows a post to the audience that its author chose', async () => {
  const publish = async (visibility: 'followers_only' | 'private') => {
    const posted = await createPulsePost({ body: visibility, cityKey: 'austin', visibility });
    return posted.ok ? posted.data.postId : '';
  };
  const forFollowers = await publish('followers_only');
  const forAna = await publish('private');
  const follower = await createNamed('Cleo');
  await follower.client
    .from('user_follows')
    .insert({ user_id: follower.id, subject_type: 'user', subject_key: ana.id })
    .throwOnError();
  const read = async () => ({
    pages: (await Promise.all([forFollowers, forAna].map(fetchPulsePostById))).map(({ post }) => post?.id),
    ofAna: (await fetchPulsePosts({ creatorIds: [ana.id] })).items.map(({ id }) => id),
    ofCity: (await fetchPulsePosts({ cityKey: 'austin' })).items,
  });

  expect((await read()).pages).toEqual([forFollowers, forAna]);
  await app.signIn(follower);
  expect(await read()).toEqual({ pages: [forFollowers, undefined], ofAna: [forFollowers], ofCity: [] });
  await app.signIn(ben);
  expect(await read()).toEqual({ pages: [undefined, undefined], ofAna: [], ofCity: [] });

  expect(await withdrawPulsePost(forFollowers)).toMatchObject({ error: { code: 'NOT_FOUND' } });
  await app.signIn(ana);
  expect((await withdrawPulsePost(forFollowers)).ok).toBe(true);
  expect((await read()).pages).toEqual([undefined, forAna]);
});

it('refreshes a subscriber once after several changes from another device, but not after joining', async () => {
  const refresh = jest.fn();
  const leave = subscribeToPulseFeedUpdates('miami', refresh, startPulseFeedVisits(0));
  await eventually(() => expect(device.countRequests('/pulse_city_changes')).toBe(2));
  await delay(2 * PULSE_FEED_QUIET_PERIOD_MS);
  expect(refresh).not.toHaveBeenCalled();

  for (const content_text of ['one', 'two', 'three'])
    await ben.client
      .from('pulse_posts')
      .insert({ creator_id: ben.id, content_text, city_key: 'miami' })
      .throwOnError();

  await backend.runJob('tell-pulse-cities');
  await eventually(() => expect(refresh).toHaveBeenCalledTimes(1));
  await delay(PULSE_FEED_QUIET_PERIOD_MS);
  leave();
  expect(refresh).toHaveBeenCalledTimes(1);
});

it('refreshes a subscriber after changes during joining', async () => {
  device.interceptNextRequest('/pulse_city_changes', async (send) => {
    const answer = await send();
    await backend.sql(
      `update pulse_city_changes set changed_at = clock_timestamp() where city_key = 'miami'`,
    );
    return answer;
  });
  const refresh = jest.fn();
  const leave = subscribeToPulseFeedUpdates('miami', refresh, startPulseFeedVisits(0));
  await eventually(() => expect(refresh).toHaveBeenCalled());
  leave();
});

it('delays the refresh for others’ changes, but not for the device’s own changes or for an old feed that opens again', async () => {
  const refresh = jest.fn();
  const waitsUntil = Date.now() + 2 * PULSE_FEED_QUIET_PERIOD_MS;
  const visits = startPulseFeedVisits(waitsUntil - 30_000);
  const open = () => subscribeToPulseFeedUpdates('miami', refresh, visits);

  let leave = open();
  await eventually(() => expect(device.countRequests('/pulse_city_changes')).toBe(2));
  await backend.sql(`update pulse_city_changes set changed_at = clock_timestamp() where city_key = 'miami'`);
  await eventually(() => expect(refresh).toHaveBeenCalledTimes(1));
  expect(Date.now()).toBeGreaterThanOrEqual(waitsUntil);
  notifyLocalPulseContentPublished();
  await eventually(() => expect(refresh).toHaveBeenCalledTimes(2));

  leave();
  leave = open();
  expect(refresh).toHaveBeenCalledTimes(2);
  leave();
  notifyLocalPulseContentPublished();
  leave = open();
  expect(refresh).toHaveBeenCalledTimes(3);
  leave();
  visits.refreshedAt -= 30_000;
  leave = open();
  expect(refresh).toHaveBeenCalledTimes(4);
  leave();
});

it('hides a clip under review, and its activity item, from other members, and doesn’t let its creator approve it', async () => {
  const id = await anaAddsClip({ status: 'under_review', moderation_status: 'pending_review' });
  await ana.client
    .from('pulse_activity')
    .insert({ actor_user_id: ana.id, activity_type: 'story', metadata: { clip_id: id } })
    .throwOnError();

  expect((await fetchPulseLiveClips()).items).toMatchObject([{ id, creatorName: 'Ana' }]);
  expect((await fetchPulseLiveClips({ publicShareOnly: true })).sourceStatus).toBe('empty');
  expect((await ben.client.from('pulse_clips').select()).data).toEqual([]);
  expect((await ben.client.from('pulse_activity').select().eq('clip_id', id)).data).toEqual([]);
  expect((await ana.client.from('pulse_clips').update({ status: 'active' }).eq('id', id)).error?.code).toBe(
    '42501',
  );
});

it('reads only the clips of the given city, by any of the city’s keys', async () => {
  const id = await anaAddsClip({ city_key: 'brooklyn' });
  await anaAddsClip({ city_key: 'austin' });
  expect((await fetchPulseLiveClips({ cityKey: 'nyc-new-jersey' })).items.map((clip) => clip.id)).toEqual([
    id,
  ]);
});

it('stops showing a clip after a day, and distinguishes a failed read from an empty one', async () => {
  await backend.sql('update pulse_clips set created_at = $2 where id = $1', [
    await anaAddsClip(),
    hoursFromNow(-25),
  ]);
  expect((await fetchPulseLiveClips()).sourceStatus).toBe('empty');
  app.goOffline();
  expect((await fetchPulseLiveClips()).sourceStatus).toBe('fallback');
});

it('counts a view once without showing it to anybody, and refuses forged activity', async () => {
  const eventId = await insertEvent(backend);
  expect((await recordPulseEventSignal({ eventId, signal: 'view' })).data.recorded).toBe(true);
  expect(await recordPulseEventSignal({ eventId, signal: 'view' })).toMatchObject({
    data: { recorded: false },
    sourceStatus: 'backend',
  });
  const view = { actor_user_id: ana.id, event_id: eventId, activity_type: 'view' };
  expect((await ana.client.from('pulse_activity').insert(view)).error).toBeNull();

  expect(await backend.sql('select view_count from watch_events where id = $1', [eventId])).toEqual([
    { view_count: 1 },
  ]);
  expect((await admin.client.from('pulse_activity').select().eq('event_id', eventId)).data).toEqual([]);
  const forged = await ana.client.from('pulse_activity').insert({ ...view, activity_type: 'check_in' });
  expect(forged.error?.code).toBe('42501');
});

it('announces a share with names added by the server, and awards its point', async () => {
  const eventId = await insertEvent(backend);
  await recordPulseEventSignal({ eventId, signal: 'share' });

  const { data } = await ben.client.from('pulse_activity').select('metadata').eq('event_id', eventId);
  expect(data).toMatchObject([{ metadata: { actor_display_name: 'Ana', event_title: 'Rooftop Salsa' } }]);
  expect(
    await backend.sql('select action_type from fan_score_ledger where subject_key = $1', [eventId]),
  ).toEqual([{ action_type: 'share' }]);
});

it('keeps the recent posts of others in a city’s list, however many one member adds', async () => {
  await backend.sql(
    `insert into pulse_posts (creator_id, content_text, city_key, created_at)
     select case when n > 0 then $2 else $1 end::uuid, 'Tacos?', 'austin',
       now() + n * case when n > 0 then interval '1 second' else interval '15 days' end
     from generate_series(-20, 50) n`,
    [ana.id, ben.id],
  );
  const { items } = await fetchPulsePosts({ cityKey: 'austin' });
  expect(items.map(({ creatorName }) => creatorName)).toEqual([...Array<string>(19).fill('Ben'), 'Ana']);
});

it('recognizes a repeated report, and limits the number of reports', async () => {
  const report = (contentId: string) =>
    reportPulseContent({ contentId, contentType: 'post', reason: ' Spam_Or_Scam ' });
  const id = randomUUID();
  expect(await report(id)).toMatchObject({ data: { alreadyReported: false } });
  expect(await report(id)).toMatchObject({ data: { alreadyReported: true } });

  await Promise.all(Array.from({ length: 9 }, () => report(randomUUID())));
  expect(await report(randomUUID())).toMatchObject({ error: { code: 'RATE_LIMITED' } });
});

it('lets only a moderator hide a post, and removes only its author’s own files', async () => {
  const files = backend.service().storage.from('pulse-clips');
  const paths = [`${ana.id}/own.jpg`, `${ben.id}/his.jpg`];
  await Promise.all(
    paths.map((path) => files.upload(path, new Uint8Array([1]), { contentType: 'image/jpeg' })),
  );
  const post = {
    creator_id: ana.id,
    media_urls: paths.map((path) => files.getPublicUrl(path).data.publicUrl),
  };
  const { id } = (
    await backend.service().from('pulse_posts').insert(post).select('id').single().throwOnError()
  ).data;

  await ben.client.from('pulse_posts').update({ status: 'removed' }).eq('id', id);
  expect(await moderatePulseContent(id, 'hide')).toMatchObject({
    error: { message: 'moderation_not_allowed' },
  });
  expect((await fetchPulsePosts()).items).toHaveLength(1);

  await app.signIn(admin);
  expect(await moderatePulseContent(randomUUID(), 'hide')).toMatchObject({ error: { code: 'NOT_FOUND' } });
  expect((await moderatePulseContent(id, 'hide')).ok).toBe(true);
  expect((await fetchPulsePosts()).items).toEqual([]);
  await eventually(async () =>
    expect(await backend.sql(`select name from storage.objects where bucket_id = 'pulse-clips'`)).toEqual([
      { name: paths[1] },
    ]),
  );
});
