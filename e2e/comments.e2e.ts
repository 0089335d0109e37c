import { randomUUID } from 'node:crypto';

import type { Page } from '@playwright/test';

import type { BackendKit, Member } from '@dev/backend/testing/backendKit';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { comment } from './support/comments';
import { expectBriefly, expectText, fill, press, switchAccount } from './support/entry';
import { createGate } from './support/gate';
import { expect, test } from './support/journey';
import { livingIn } from './support/members';

// This city has no sample events, and no other test uses it.
const IN_LISBON = livingIn('Lisbon');

async function addPost(backend: BackendKit, author: Member) {
  const post = { id: randomUUID(), creator_id: author.id, content_text: 'Fado tonight?', city_key: 'lisbon' };
  await backend.service().from('pulse_posts').insert(post).throwOnError();
  return post.id;
}

/** Uses the keyboard, because sections that load late can move the cards away from the mouse pointer. */
async function openPostFromFeed(page: Page, postId: string) {
  const open = page.getByTestId(`pulse-post-${postId}`).getByRole('button', { name: 'Open post' });
  await expect(open).toBeVisible();
  await open.press('Enter');
  await expect(page.getByTestId('pulse-post-detail')).toBeVisible();
}

test('a member can delete their own comment, and the server refuses to delete another member’s', async ({
  page,
  member,
  backend,
  createMember,
}) => {
  const eventId = await insertEvent(backend);
  const ana = await createMember();
  const [theirs] = await backend.sql<{ id: string }>(
    `insert into content_comments (user_id, content_type, content_id, body)
     values ($1, 'event', $3, 'Doors at nine'), ($2, 'event', $3, 'Wrong room') returning id`,
    [ana.id, member.id, eventId],
  );
  const stored = () =>
    backend.sql('select body from content_comments where content_id = $1 order by body', [eventId]);
  async function deleteOwnComment() {
    await comment(page, 'Wrong room').getByRole('button', { name: 'Delete' }).press('Enter');
    await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();
  }

  await page.goto(`/event/${eventId}/comments`);
  await expect(comment(page, 'Doors at nine').getByRole('button', { name: 'Report' })).toBeVisible();
  await expect(comment(page, 'Doors at nine').getByRole('button', { name: 'Delete' })).toHaveCount(0);

  // The app never sends such a request, so redirect the app's own request to the other member's comment.
  let isTampering = true;
  await page.route('**/rest/v1/content_comments?id=*', (route) => {
    const url = new URL(route.request().url());
    if (isTampering) url.search = `id=eq.${theirs?.id}`;
    return route.continue({ url: url.href });
  });
  await expectBriefly(page, "Couldn't delete this comment right now.", deleteOwnComment);
  await expect(page.getByTestId('comment')).toHaveCount(2);
  expect(await stored()).toHaveLength(2);

  isTampering = false;
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await deleteOwnComment();
  await expect.poll(stored).toEqual([{ body: 'Doors at nine' }]);
  await expect(page.getByTestId('comment')).toHaveText([/Doors at nine/]);
});

test('a new comment is counted on its post’s card', async ({ backend, createMember, openBrowser }) => {
  const member = await createMember(IN_LISBON);
  const postId = await addPost(backend, member);
  const page = await openBrowser(member);
  await page.goto('/pulse');
  await openPostFromFeed(page, postId);
  await fill(page, 'Add a comment', 'Count me in');
  await press(page, /^Send/);
  await expect(comment(page, 'Count me in').getByRole('button', { name: 'Reply' })).toBeVisible();

  await page.goBack();
  await expect(page.getByTestId(`pulse-post-${postId}`).getByTestId('pulse-comment-button')).toHaveText(
    /^\D*1$/,
  );
});

test('a post stays in view while its earlier comments load', async ({ page, member, backend }) => {
  const postId = await addPost(backend, member);
  const say = (words: string, count: number) =>
    backend.sql(
      `insert into content_comments (user_id, content_type, content_id, body, created_at)
       select $1, 'pulse_post', $2, $3 || n, now() - (60 - n) * interval '1 second' from generate_series(1, $4::int) n`,
      [member.id, postId, words, count],
    );
  await say('Earlier ', 30);
  const { promise: released, resolve: release } = createGate();
  await page.route(/rest\/v1\/content_comments/, async (route) => {
    const response = await route.fetch();
    await released;
    await route.fulfill({ response });
  });

  await page.goto(`/pulse/post/${postId}`);
  await expect(async () => {
    await say('Live ', 1);
    await expect(page.getByTestId('comment').first()).toBeVisible({ timeout: 1000 });
  }).toPass();
  release();
  await expect(comment(page, 'Earlier 30')).toBeAttached();
  await expect(page.getByTestId('pulse-post-detail').getByText('Fado tonight?')).toBeInViewport();
});

test('a like and a comment that are being sent when the account changes never reach the new account', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  const [first, next] = await Promise.all([createMember(IN_LISBON), createMember(IN_LISBON)]);
  const postId = await addPost(backend, await createMember());
  const page = await openBrowser(first);
  const detail = page.getByTestId('pulse-post-detail');
  const readLikes = () => backend.sql('select user_id from content_likes where content_id = $1', [postId]);

  // The like is stored, but its answer comes late. The comment never reaches the server.
  const { promise: released, resolve: release } = createGate();
  await page.route(/rest\/v1\/content_(likes|comments)/, async (route) => {
    if (route.request().method() !== 'POST') return route.fallback();
    const response = route.request().url().includes('content_likes') ? await route.fetch() : undefined;
    await released;
    return response ? route.fulfill({ response }) : route.abort('connectionreset');
  });

  await page.goto('/pulse');
  await openPostFromFeed(page, postId);
  const liked = page.waitForRequest(
    (request) => request.method() === 'POST' && /content_likes/.test(request.url()),
  );
  await detail.getByTestId('pulse-like-button').press('Enter');
  await expect(detail.getByRole('button', { name: 'Unlike' })).toBeVisible();
  await expect.poll(readLikes).toHaveLength(1);
  await fill(page, 'Add a comment', 'Private thought');
  const sent = page.waitForRequest((request) => request.postData()?.includes('Private thought') ?? false);
  await press(page, /^Send/);
  const underWay = [await liked, await sent];

  await page.goBack();
  await switchAccount(page, next);
  release();
  // Wait until all requests have an answer or have failed. Some fail by themselves if switching the account takes
  // longer than the app's timeout.
  await Promise.all(underWay.map((request) => request.response()));

  await page.getByTestId('tab-pulse').click();
  await openPostFromFeed(page, postId);
  await expect(detail.getByRole('button', { name: 'Like', exact: true })).toHaveText(/^\D*1$/);
  await expectText(page, 'No comments yet');
  await expect(page.getByTestId('comment')).toHaveCount(0);
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('Private thought');
  expect(await readLikes()).toEqual([{ user_id: first.id }]);
});
