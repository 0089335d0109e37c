import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { applyShadowDelta, getContentShadow } from '../contentShadow';
import { useLikeStore } from './useLikeStore';
import { useRepostStore } from './useRepostStore';

const app = setUpApp();
afterEach(app.signOut);

describe.each([
  {
    column: 'like_count',
    table: 'content_likes',
    flag: 'isLiked',
    delta: 'likeCountDelta',
    toggle: (id: string) => useLikeStore.getState().toggleLike({ contentType: 'event', contentId: id }),
    isOn: (id: string) => useLikeStore.getState().isLiked('event', id),
    load: () => useLikeStore.getState().loadLikes(),
  },
  {
    column: 'repost_count',
    table: 'content_reposts',
    flag: 'isReposted',
    delta: 'repostCountDelta',
    toggle: (id: string) =>
      useRepostStore.getState().toggleRepost({ originalContentType: 'event', originalContentId: id }),
    isOn: (id: string) => useRepostStore.getState().isReposted('event', id),
    load: () => useRepostStore.getState().loadReposts(),
  },
] as const)('$column', ({ column, table, flag, delta, toggle, isOn, load }) => {
  const tap = (id: string, times: number) =>
    Promise.allSettled(Array.from({ length: times }, () => toggle(id)));
  const shownCount = (id: string) => applyShadowDelta(5, getContentShadow(`event:${id}`), delta);

  test.each([1, 2, 3, 4])('%i rapid taps end in the right state and count', async (taps) => {
    await app.signInNewMember();
    const id = await insertEvent(app.backend);
    await tap(id, taps);

    const net = taps % 2;
    expect([isOn(id), shownCount(id)]).toEqual([net === 1, 5 + net]);
    expect(await app.backend.sql(`select ${column} as count from watch_events where id = $1`, [id])).toEqual([
      { count: net },
    ]);
  });

  test('taps made offline are all undone', async () => {
    await app.signInNewMember();
    const id = await insertEvent(app.backend);
    app.goOffline();
    await tap(id, 2);
    expect(await toggle(id)).toBe(false);
    expect([isOn(id), shownCount(id)]).toEqual([false, 5]);
  });

  test('taps whose responses got lost count as done', async () => {
    await app.signInNewMember();
    const id = await insertEvent(app.backend);
    for (const method of ['POST', 'DELETE']) {
      device.loseReplies(`${method} /rest/v1/${table}`, 1);
      expect(await toggle(id)).toBe(true);
      expect([isOn(id), shownCount(id)]).toEqual(method === 'POST' ? [true, 6] : [false, 5]);
    }
  });

  test('after an account switch during a tap, the next member does not see the change', async () => {
    const next = await app.backend.createMember();
    await app.signInNewMember();
    const id = await insertEvent(app.backend);
    const tapped = tap(id, 1);
    await app.signOut();
    await app.signIn(next);
    await tapped;
    await load();

    expect(isOn(id)).toBe(false);
    expect(await app.backend.sql(`select from ${table} where user_id = $1`, [next.id])).toEqual([]);
  });

  test('a tap that was undone on another device is shown as undone after a return to the app', async () => {
    const member = await app.signInNewMember();
    const id = await insertEvent(app.backend);
    await toggle(id);
    await load();
    await app.backend.sql(`delete from ${table} where user_id = $1`, [member.id]);
    device.setAppState('background');
    device.setAppState('active');
    await eventually(() => expect(getContentShadow(`event:${id}`)?.[flag] ?? isOn(id)).toBe(false));
  });

  test('one member’s taps are not shown to the next member, and are back when the first member signs in again', async () => {
    const first = await app.signInNewMember();
    const id = await insertEvent(app.backend);
    await toggle(id);

    await app.signInNewMember();
    await load();
    expect(isOn(id)).toBe(false);

    await app.signIn(first);
    await load();
    expect(isOn(id)).toBe(true);
  });
});
