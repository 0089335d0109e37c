/*
 * Tests what a member gets to see of the people they follow: activity lines, posts and scenes,
 * read through the services against a test backend. Ana is created once and is the author of the
 * posts, clips and RSVPs that the tests insert. The scene tests switch the signed-in member to
 * compare what the author, a follower and a stranger can open.
 */
import { randomUUID } from 'node:crypto';

import type { Member } from '@dev/backend/testing/backendKit';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import type { TablesInsert } from '@/core/backend/database.generated';
import type { FollowSubject } from '@/domain/social/followItem';
import { getPublicSceneForShare, readScene } from '@/services/stories/publicScene';

import { fetchFollowingPulseActivity } from './followingActivity';

const app = setUpApp();
const { backend } = app;
let ana: Member;

/**
 * The display name differs from Ana's profile name on purpose of the check: a line that says "Ana"
 * took its name from the profile, not from the follow.
 */
const user = (subjectKey: string): FollowSubject => ({
  subjectType: 'user',
  subjectKey,
  displayName: 'Friend',
});

beforeAll(async () => {
  ana = await backend.createMember();
  await backend.service().from('profiles').upsert({ id: ana.id, display_name: 'Ana' }).throwOnError();
  // The reader is another member, so Ana's rows aren't read as the reader's own.
  await app.signInNewMember();
});

test('the activity of followed people includes their posts, shortened to 110 characters, and a failed read is reported', async () => {
  await backend
    .service()
    .from('pulse_posts')
    .insert([
      { creator_id: ana.id, content_text: 'x'.repeat(111), hidden_by_owner: false },
      { creator_id: ana.id, content_text: 'Hidden', hidden_by_owner: true },
    ])
    .throwOnError();
  // Ana comes after 41 other subjects, so her post is found only if the later keys are read too.
  // The key just before hers isn't a UUID and contains filter syntax. It must neither break the
  // query nor add rows to the result.
  const follows = [
    ...Array.from({ length: 40 }, () => user(randomUUID())),
    user('x),id.not.is.null'),
    user(ana.id),
  ];

  // The 111 characters become 110 and an ellipsis. The hidden post is missing from the list.
  expect(await fetchFollowingPulseActivity({ follows })).toMatchObject({
    items: [{ actorName: 'Ana', action: 'posted', targetName: `${'x'.repeat(110)}…` }],
    queryFailed: false,
  });
  // Offline, the call still resolves. The flag tells the caller that the empty list is a failure
  // and not a lack of activity.
  device.setOnline(false);
  expect(await fetchFollowingPulseActivity({ follows })).toEqual({ items: [], queryFailed: true });
});

test.each([true, false])('a cancelled RSVP is not shown (strictFollowOnly: %s)', async (strictFollowOnly) => {
  const eventId = await insertEvent(backend);
  // The status stays "maybe" and the RSVP row itself isn't touched, so the line can disappear only
  // because of the "cancelled" action.
  const metadata = { action: 'cancelled', status: 'maybe' };
  const readActions = async () => {
    const { items } = await fetchFollowingPulseActivity({ follows: [user(ana.id)], strictFollowOnly });
    // Ana has other activity, such as posts, so the check is narrowed to this event.
    return items.filter((item) => item.eventId === eventId).map(({ action }) => action);
  };

  await backend
    .service()
    .from('event_rsvps')
    .insert({ event_id: eventId, user_id: ana.id, status: 'maybe' })
    .throwOnError();
  const row = {
    actor_user_id: ana.id,
    event_id: eventId,
    activity_type: 'rsvp',
    metadata: { status: 'maybe' },
  };
  await backend.service().from('pulse_activity').insert(row);
  expect(await readActions()).toEqual(['interested']);

  await backend.service().from('pulse_activity').update({ metadata }).eq('event_id', eventId).throwOnError();
  expect(await readActions()).toEqual([]);
});

test.each([
  ['a fresh public clip', {}, true],
  ['an expired clip', { created_at: hoursFromNow(-25), expires_at: hoursFromNow(-1) }, false],
  ['a hidden clip', { hidden_by_owner: true }, false],
  ['a clip without an https address', { media_url: 'http://media.test/a.jpg' }, false],
])('only a fresh public clip with an https address can be shared (%s)', async (_name, columns, isShared) => {
  // The columns of the case come last, so they replace the defaults of a clip that can be shared.
  const clip = { id: randomUUID(), creator_id: ana.id, media_url: 'https://media.test/a.jpg', ...columns };
  await backend.service().from('pulse_clips').insert(clip).throwOnError();

  expect((await getPublicSceneForShare(clip.id))?.story.clipId).toBe(isShared ? clip.id : undefined);
  // This clip isn't a highlight, so the stricter request finds nothing, even in the case where the
  // clip can be shared.
  expect(await getPublicSceneForShare(clip.id, { requireHighlight: true })).toBeNull();
});

async function postScene(columns: Partial<TablesInsert<'pulse_clips'>>) {
  const clip = { id: randomUUID(), creator_id: ana.id, media_url: `asset:${randomUUID()}`, ...columns };
  await backend.service().from('pulse_clips').insert(clip).throwOnError();
  // Gives the clip's ID if the scene opens, undefined if the read succeeds without finding it, and
  // false if the read fails. The toBeUndefined checks below thus don't pass on a failed read.
  const open = async () => {
    const read = await readScene(clip.id);
    return read.ok && read.data?.story.clipId;
  };
  return { clip, open };
}

test('before its review, a scene can be opened only by its author', async () => {
  const { clip, open } = await postScene({ status: 'under_review', moderation_status: 'pending_review' });
  await app.signIn(ana);
  expect(await open()).toBe(clip.id);
  expect(await getPublicSceneForShare(clip.id)).toBeNull();
  await app.signInNewMember();
  expect(await open()).toBeUndefined();
});

test('a scene for followers can be opened only by them and its author, and nobody can share it', async () => {
  const { clip, open } = await postScene({ visibility: 'followers_only' });
  const stranger = await app.signInNewMember();
  expect(await open()).toBeUndefined();
  // The follow is inserted with the stranger's own client, which turns the stranger into a
  // follower. The same scene then opens, but the share lookup still returns null.
  await stranger.client
    .from('user_follows')
    .insert({ user_id: stranger.id, subject_type: 'user', subject_key: ana.id, display_name: 'Ana' })
    .throwOnError();
  expect(await open()).toBe(clip.id);
  expect(await getPublicSceneForShare(clip.id)).toBeNull();
  await app.signIn(ana);
  expect(await open()).toBe(clip.id);
});
