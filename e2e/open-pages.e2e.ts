import { randomUUID } from 'node:crypto';

import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { MINUTE_MS } from '@/core/time/durations';

import { comment } from './support/comments';
import { expect, test } from './support/journey';
import { answerGoing, livingIn } from './support/members';

const WITHIN_A_MINUTE = { timeout: MINUTE_MS };

test('changes by other members appear on home, in Pulse, in My plans, and on an event’s page and room within about a minute', async ({
  backend,
  createMember,
  openBrowser,
}) => {
  // This city has no sample events, and no other test uses it.
  const city_key = 'nashville';
  const [viewer, friend] = await Promise.all([createMember(livingIn('Nashville')), createMember()]);
  const eventId = await insertEvent(backend, { title: 'Porch Songs', city_key, created_by: friend.id });
  const calledOffId = await insertEvent(backend, { title: 'Sunset Swim', city_key });
  const target = { content_type: 'event', content_id: eventId };
  const remark = { ...target, id: randomUUID(), user_id: viewer.id, body: 'Who brings a guitar?' };
  await viewer.client.from('content_comments').insert(remark).throwOnError();

  await answerGoing(viewer, calledOffId);

  const open = async (path: string) => {
    const page = await openBrowser(viewer);
    await page.goto(path);
    return page;
  };
  const home = await open('/');
  const pulse = await open('/pulse');
  const eventPage = await open(`/event/${eventId}`);
  const room = await open(`/event/${eventId}/comments`);
  const plans = await open('/my-plans');
  const chats = await open('/inbox/event-chats');
  const calledOff = home.getByTestId('event-card').filter({ hasText: 'Sunset Swim' });
  await expect(calledOff).toBeVisible();
  await expect(pulse.getByText('Porch Songs').first()).toBeVisible();
  await expect(plans.getByText('Coming up')).toBeVisible();
  await expect(chats.getByText('Sunset Swim')).toBeVisible();
  await expect(eventPage.getByTestId('event-metrics')).toContainText('Going 0');
  await expect(comment(room, remark.body)).toBeVisible();

  const post = (content_text: string) =>
    friend.client
      .from('pulse_posts')
      .insert({ creator_id: friend.id, content_text, city_key })
      .throwOnError();
  await post('Doors are open');
  await answerGoing(friend, eventId);
  await friend.client
    .from('content_comments')
    .insert({ ...target, user_id: friend.id, body: 'I do' })
    .throwOnError();
  await friend.client
    .from('content_comment_reactions')
    .insert({ comment_id: remark.id, user_id: friend.id, reaction: '🔥' })
    .throwOnError();
  await backend.sql(`update watch_events set status = 'cancelled' where id = $1`, [calledOffId]);
  await backend.sql(`update watch_events set venue_name = 'Covered Yard' where id = $1`, [eventId]);

  await Promise.all([
    expect(comment(room, 'I do')).toBeVisible(WITHIN_A_MINUTE),
    expect(comment(room, remark.body)).toContainText('🔥', WITHIN_A_MINUTE),
    expect(eventPage.getByTestId('event-metrics')).toContainText('Going 1', WITHIN_A_MINUTE),
    expect(calledOff).toBeHidden(WITHIN_A_MINUTE),
    ...[home, pulse].map((page) =>
      expect(page.getByText('Covered Yard').first()).toBeVisible(WITHIN_A_MINUTE),
    ),
    expect(plans.getByText('Coming up')).toBeHidden(WITHIN_A_MINUTE),
    expect(chats.getByText('Sunset Swim')).toBeHidden(WITHIN_A_MINUTE),
    expect(pulse.getByText('Doors are open')).toBeVisible(WITHIN_A_MINUTE),
  ]);
  // Pulse has just loaded the city's news, so it shows the next post a little later.
  await post('Last song');
  // The backend doesn't announce a changed name, but open pages reload each minute.
  await friend.client.from('profiles').update({ display_name: 'Nova' }).eq('id', friend.id).throwOnError();
  await Promise.all([
    expect(pulse.getByText('Last song')).toBeVisible(WITHIN_A_MINUTE),
    expect(comment(room, 'I do')).toContainText('Nova', { timeout: 1.1 * MINUTE_MS }),
    expect(eventPage.getByTestId('event-credits')).toContainText('Nova', { timeout: 1.1 * MINUTE_MS }),
  ]);
});
