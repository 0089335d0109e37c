import type { Member } from '@dev/backend/testing/backendKit';
import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { subscribeToComments } from '@/services/comments/commentFeed';

import { createReactionsLoader } from './reactionsLoader';

const app = setUpApp();

async function openChat() {
  const [member, friend] = [await app.signInNewMember(), await app.backend.createMember()];
  await app.backend.service().from('profiles').upsert({ id: friend.id, display_name: 'Ben' }).throwOnError();
  const target = { contentType: 'event', contentId: await insertEvent(app.backend) } as const;
  const loader = createReactionsLoader(target);
  const ids: string[] = [];
  const show = (id = '') => {
    ids.push(id);
    loader.show(ids);
    return id;
  };
  const write = async () => {
    const [row] = await app.backend.sql<{ id: string }>(
      `insert into content_comments (user_id, content_type, content_id, body) values ($1, 'event', $2, 'Hi') returning id`,
      [friend.id, target.contentId],
    );
    return row?.id;
  };

  const first = show(await write());
  const stops = [
    loader.listen(),
    subscribeToComments(target, { onComment: ({ id }) => void show(id), onRemoval: jest.fn() }),
  ];
  const countReads = () => device.countRequests('/get_comment_reactions');
  // The second read covers changes made before the channel was listening.
  await eventually(() => expect(countReads()).toBe(2));
  return {
    member,
    friend,
    target,
    loader,
    first,
    countReads,
    shown: () => loader.store.getState().reactions,
    leave: () => stops.forEach((stop) => stop()),
    async hear() {
      const id = (await write()) ?? '';
      await eventually(() => expect(ids).toContain(id));
      return id;
    },
  };
}

const react = ({ id, client }: Member, commentId: string, reaction = '🔥') =>
  client
    .from('content_comment_reactions')
    .insert({ comment_id: commentId, user_id: id, reaction })
    .throwOnError();

test('two new comments by one author cause only one request, which reads the author’s name, and reactions appear live', async () => {
  const { friend, first, hear, shown, countReads, leave } = await openChat();
  await hear();
  const newest = await hear();
  expect([countReads(), device.countRequests('/get_profile_cards')]).toEqual([2, 1]);

  await react(friend, newest);
  await react(friend, first, '👏');
  await eventually(() =>
    expect(shown()).toEqual({
      [first]: [{ reaction: '👏', count: 1, reactedByMe: false }],
      [newest]: [{ reaction: '🔥', count: 1, reactedByMe: false }],
    }),
  );
  await friend.client.from('content_comment_reactions').delete().eq('comment_id', newest).throwOnError();
  await eventually(() => expect(shown()[newest]).toEqual([]));
  leave();
});

test('a member’s own reaction shows at once and is stored once, and a failed change is reverted', async () => {
  const { friend, target, loader, first, shown, leave } = await openChat();
  await react(friend, first);
  const theirs = { reaction: '🔥', count: 1, reactedByMe: false };
  const ours = { reaction: '🔥', count: 2, reactedByMe: true };
  await eventually(() => expect(shown()[first]).toEqual([theirs]));

  const toggling = loader.toggle(first, theirs);
  expect(shown()[first]).toEqual([ours]);
  expect(await loader.toggle(first, ours)).toBe('ignored');
  expect(await toggling).toBe('written');
  // Send it again, as after a lost response.
  expect(await createReactionsLoader(target).toggle(first, theirs)).toBe('written');
  expect(
    await app.backend.sql('select from content_comment_reactions where comment_id = $1', [first]),
  ).toHaveLength(2);

  // Too many reactions in an hour: the member reads until when to wait.
  await app.backend.sql(`update private.rate_limits set hits = 1000 where action = 'comment_reaction'`);
  expect(await loader.toggle(first, { reaction: '👏', count: 0, reactedByMe: false })).toMatchObject({
    failure: expect.stringContaining('You can do it again'),
  });
  app.goOffline();
  expect(await loader.toggle(first, ours)).not.toBe('written');
  expect(shown()[first]).toEqual([ours]);
  leave();
});
