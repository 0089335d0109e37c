import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';
import { describePhoto, takePhoto } from '@dev/testing/fixtures/photos';

import { getCommentKey } from '@/domain/comments/comment';
import { subscribeToComments } from '@/services/comments/commentFeed';
import { uploadCommentMedia } from '@/services/comments/commentMediaUpload';
import { createComment } from '@/services/comments/commentWrites';
import { resolveDmMediaPlayableUrl } from '@/services/messages/playableMediaUrl';
import { submitReport } from '@/services/social/submitReport';
import { getContentShadow } from '@/stores/social/contentShadow';
import { useWithdrawalStore } from '@/stores/social/useWithdrawalStore';

import { useCommentStore } from './useCommentStore';

const app = setUpApp();
const store = () => useCommentStore.getState();

async function openEvent(overrides = {}) {
  const member = await app.signInNewMember();
  const target = { contentType: 'event', contentId: await insertEvent(app.backend, overrides) } as const;
  await store().loadComments();
  return {
    member,
    target,
    shown: () => store().getCommentsForContent(target),
    stored: () =>
      app.backend.sql('select body from content_comments where content_id = $1', [target.contentId]),
    row: (userId: string, body = 'Hi') => ({
      user_id: userId,
      content_type: 'event',
      content_id: target.contentId,
      body,
    }),
  };
}

test('a comment that was sent offline is shown as failed, and is stored only once, even after several retries', async () => {
  const { target, shown, stored } = await openEvent();
  app.goOffline();
  const onFailure = jest.fn();
  await store().addComment({ ...target, body: ' See you\n\n\nthere ' }, onFailure);
  expect(onFailure).toHaveBeenCalledWith({
    key: 'comments.sendFailure.connection',
    retryable: true,
    isUnanswered: true,
  });
  const [failed] = shown();
  expect(failed).toMatchObject({ delivery: 'failed', isUnanswered: true });

  app.goOnline();
  await store().refreshComments(target);
  expect(shown()).toMatchObject([{ delivery: 'failed', isUnanswered: undefined }]);
  await store().addComment({ ...target, ...failed });
  await createComment({ ...target, ...failed });
  expect(await stored()).toEqual([{ body: 'See you\n\n\nthere' }]);
  expect(shown().map(({ delivery }) => delivery)).toEqual([undefined]);
  expect(getContentShadow(getCommentKey(target))?.commentCountDelta).toBe(1);
  expect(await createComment({ ...target, ...failed, body: 'Other words' })).toMatchObject({
    error: { message: 'comment_receipt_mismatch' },
  });
});

test('a comment that was stored although its response got lost is deleted when its author discards it', async () => {
  const { target, shown, stored } = await openEvent();
  device.loseReplies('POST /rest/v1/content_comments', 2);
  await store().addComment({ ...target, body: 'Typo typo' });
  const [unheard] = shown();
  expect(unheard).toMatchObject({ delivery: 'failed', isUnanswered: true });
  expect(await stored()).toEqual([{ body: 'Typo typo' }]);

  app.goOffline();
  await store().deleteComment(unheard?.id ?? '');
  app.goOnline();
  await store().refreshComments(target);
  expect(shown()).toEqual([]);
  await useWithdrawalStore.getState().resend();
  expect(await stored()).toEqual([]);
});

test.each([
  ['a banned word', { body: 'KYS.' }, {}, 'policy'],
  [
    'a reply to nothing',
    { body: 'Yes', parentCommentId: '7b0c9c1e-52a1-4a53-9a57-0d6c3f1e2a44' },
    {},
    'reply',
  ],
  ['a private event', { body: 'Let me in' }, { visibility: 'private' }, 'access'],
  ['no text', { body: '  ' }, {}, 'input'],
])('a refused comment disappears, and the member learns the reason: %s', async (_, draft, event, reason) => {
  const { target, shown } = await openEvent(event);
  const onFailure = jest.fn();
  await store().addComment({ ...target, ...draft }, onFailure);
  expect(onFailure).toHaveBeenCalledWith({ key: `comments.sendFailure.${reason}`, retryable: false });
  expect(shown()).toEqual([]);
});

test('the newest comments load first, and earlier ones load page by page', async () => {
  const { member, target, shown } = await openEvent();
  await app.backend.sql(
    `insert into content_comments (user_id, content_type, content_id, body, created_at)
     select $1, 'event', $2, n::text, now() - (60 - n) * interval '1 minute' from generate_series(1, 51) n`,
    [member.id, target.contentId],
  );
  await store().refreshComments(target);
  expect([shown().length, shown()[0]?.body, shown().at(-1)?.body]).toEqual([50, '2', '51']);
  await store().loadOlderComments(target);
  expect([shown().length, shown()[0]?.body]).toEqual([51, '1']);
  // After reading older pages, the member keeps them when the comments are refreshed.
  await store().refreshComments(target, { includeOlderPages: true });
  expect([shown().length, shown()[0]?.body]).toEqual([51, '1']);
});

test('a new comment appears live and only once, and a deleted comment disappears', async () => {
  const { target, shown, row } = await openEvent();
  const friend = await app.backend.createMember();
  await new Promise<void>((listening) =>
    subscribeToComments(
      target,
      { onComment: store().upsertRealtimeComment, onRemoval: store().dropRemovedComment },
      listening,
    ),
  );

  const id = (await store().addComment({ ...target, body: 'Mine' }))?.id ?? '';
  await friend.client.from('content_comments').insert({ ...row(friend.id, 'Theirs'), parent_comment_id: id });
  await eventually(() => expect(shown().map(({ body }) => body)).toEqual(['Mine', 'Theirs']));
  expect(getContentShadow(getCommentKey(target))?.commentCountDelta).toBe(2);

  await friend.client.from('content_comments').delete().eq('user_id', friend.id);
  await eventually(() => expect(shown().map(({ body }) => body)).toEqual(['Mine']));
  expect(getContentShadow(getCommentKey(target))?.commentCountDelta).toBe(1);
});

test('a member can report another member’s comment, but can’t delete it, forge a comment or edit their own', async () => {
  const { member, target, shown, row, stored } = await openEvent();
  const other = await app.backend.createMember();
  await other.client.from('content_comments').insert(row(other.id));
  await store().refreshComments(target);

  expect(await store().deleteComment(shown()[0]?.id ?? '')).toBe(false);
  expect(shown()).toHaveLength(1);

  const comments = () => member.client.from('content_comments');
  const attacks = await Promise.all([
    comments().insert(row(other.id)),
    comments().insert({ ...row(member.id), media_url: 'https://example.com/a.jpg' }),
    comments().insert({ ...row(member.id), is_host_announcement: true }),
    other.client.from('content_comments').update({ body: 'Edited' }).eq('user_id', other.id),
  ]);
  expect(attacks.map(({ error }) => error?.code)).toEqual(['42501', '42501', '42501', '42501']);
  expect(await stored()).toEqual([{ body: 'Hi' }]);

  const report = () =>
    submitReport({ targetType: 'comment', targetId: shown()[0]?.id ?? '', reason: 'safety' });
  expect(await report()).toMatchObject({ data: { reportId: expect.any(String) } });
  expect(await report()).toMatchObject({ data: { alreadyReported: true } });
});

test.each([
  ['photo', 'jpeg', { hasCameraData: false, width: 90, height: 1440 }],
  ['GIF', 'gif', { hasCameraData: false, width: 1600, height: 100 }],
] as const)('a %s without text is visible to others only after approval', async (_, format, published) => {
  const { target } = await openEvent();
  const other = await app.backend.createMember();
  const picked = new Blob([await takePhoto(format)], { type: `image/${format}` });
  const upload = await uploadCommentMedia(URL.createObjectURL(picked), target);
  if (!upload.ok) throw new Error(upload.error.message);
  expect(
    await store().addComment({ ...target, mediaType: 'image', pendingMedia: upload.data }),
  ).toMatchObject({ mediaUrl: null });
  const addedCount = () => getContentShadow(getCommentKey(target))?.commentCountDelta;
  expect(addedCount()).toBeUndefined();

  const seenByOther = async () =>
    (await other.client.from('content_comments').select('media_url').eq('content_id', target.contentId)).data;
  expect(await seenByOther()).toEqual([]);

  await app.backend.runJob('publish-comment-photos');
  const mediaUrl = (await seenByOther())?.[0]?.media_url;
  for (const comment of store().getCommentsForContent(target))
    store().upsertRealtimeComment({ ...comment, mediaUrl: mediaUrl ?? null });
  expect(addedCount()).toBe(1);
  await app.signIn(other);
  expect(await describePhoto(await resolveDmMediaPlayableUrl(mediaUrl))).toEqual({ ...published, format });
});

test('if the account changes while a comment is being sent, the next member does not see the comment', async () => {
  const { target, shown } = await openEvent();
  const next = await app.backend.createMember();
  const sending = store().addComment({ ...target, body: 'Private thought' });
  await app.signOut();
  await sending;
  await app.signIn(next);
  await store().loadComments();
  expect(shown()).toEqual([]);
});

test('a failed comment keeps its text if the retry is refused', async () => {
  const { target, shown } = await openEvent();
  app.goOffline();
  await store().addComment({ ...target, body: 'kys' });
  app.goOnline();
  const onFailure = jest.fn();
  await store().addComment({ ...target, ...shown()[0] }, onFailure);
  expect(onFailure).toHaveBeenCalledWith({ key: 'comments.sendFailure.policy', retryable: false });
  expect(shown()).toMatchObject([{ body: 'kys', delivery: 'failed' }]);
});

test('a deleted comment does not return when a copy of it arrives late', async () => {
  const { target, shown } = await openEvent();
  const comment = await store().addComment({ ...target, body: 'Oops' });
  if (!comment) throw new Error('The comment was not stored.');
  await Promise.all([store().refreshComments(target), store().deleteComment(comment.id)]);
  store().upsertRealtimeComment(comment);
  expect(shown()).toEqual([]);
});

test.each([
  [
    'another device has already deleted it',
    (id = '') => app.backend.sql('delete from content_comments where id = $1', [id]),
  ],
  [
    'only the response got lost',
    () => Promise.resolve(device.loseReplies('DELETE /rest/v1/content_comments', 1)),
  ],
])(
  'deleting a comment doesn’t count as a failure if %s',
  async (_, prepare: (id?: string) => Promise<unknown>) => {
    const { target, shown } = await openEvent();
    const comment = await store().addComment({ ...target, body: 'Oops' });
    await prepare(comment?.id);
    expect(await store().deleteComment(comment?.id ?? '')).toBe(true);
    expect(shown()).toEqual([]);
  },
);

test('a photo is still sent to review if the app lost the connection after the comment was stored', async () => {
  const { member, target, shown, row } = await openEvent();
  const upload = await uploadCommentMedia('data:image/png;base64,iVBORw0KGgo=', target);
  if (!upload.ok) throw new Error(upload.error.message);
  app.goOffline();
  await store().addComment({ ...target, body: 'Hi', mediaType: 'image', pendingMedia: upload.data });
  app.goOnline();
  await member.client
    .from('content_comments')
    .insert({ ...row(member.id), media_type: 'image', client_mutation_id: shown()[0]?.clientMutationId })
    .throwOnError();

  await store().refreshComments(target);
  await eventually(async () =>
    expect(
      await app.backend.sql('select from media_upload_moderation_events where target_id = $1', [
        shown()[0]?.id,
      ]),
    ).toHaveLength(1),
  );
});
