import { randomUUID } from 'node:crypto';

import type { Locator, Page } from '@playwright/test';

import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import {
  expectBriefly,
  expectHeading,
  expectText,
  fill,
  leaveAndReturn,
  newHandle,
  press,
  pressQuickly,
} from './support/entry';
import { expect, takeBackendDown, test } from './support/journey';
import { answerGoing } from './support/members';
import { decodeQr, readPngSize, saveSharePicture } from './support/share';

const VENUE = { venue_name: 'The Lantern', lat: 30.2672, lng: -97.7431 };

const expectGoing = (page: Page, count: number) =>
  expect(page.getByTestId('event-metrics')).toContainText(`Going ${count}`);

async function readOpenedUrl(page: Page, control: string | Locator): Promise<string> {
  await page.evaluate(() => {
    window.open = (url) => {
      document.body.dataset.opened = String(url);
      return window;
    };
    delete document.body.dataset.opened;
  });
  await (typeof control === 'string' ? page.getByTestId(control) : control).click();
  await expect(page.locator('body')).toHaveAttribute('data-opened');
  return (await page.locator('body').getAttribute('data-opened')) ?? '';
}

test('an RSVP changes the count at once, is written once, and appears in My plans', async ({
  page,
  member,
  backend,
}) => {
  const id = await insertEvent(backend);
  const answers = () =>
    backend.sql('select status from event_rsvps where event_id = $1 and user_id = $2', [id, member.id]);
  await page.goto(`/event/${id}`);
  await expectGoing(page, 0);

  let writes = 0;
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  await page.route('**/rest/v1/event_rsvps*', async (route) => {
    if (route.request().method() === 'POST') {
      writes += 1;
      await released;
    }
    await route.fallback();
  });
  await page.getByTestId('event-rsvp-going').dblclick();
  await expectGoing(page, 1);
  release();
  await expect.poll(answers).toEqual([{ status: 'going' }]);
  await page.reload();
  await expectHeading(page, 'You’re going');
  expect(writes).toBe(1);

  await page.getByTestId('event-rsvp-maybe').click();
  await expect.poll(answers).toEqual([{ status: 'maybe' }]);
  await page.getByRole('link', { name: 'View my plans' }).click();
  await page.reload();
  await expect(page.getByTestId(`my-plan-${id}`)).toContainText('Maybe');

  await press(page, 'Rooftop Salsa');
  await page.getByTestId('event-rsvp-cancel').click();
  await expectHeading(page, 'Are you going?');
  await press(page, 'Go back');
  await expectText(page, 'No plans yet');
});

test('a guest returns to the event after signing in, and an RSVP that failed offline can be retried', async ({
  page,
  backend,
  createMember,
}) => {
  const id = await insertEvent(backend);
  // The button must be visible even on the narrowest phone.
  await page.setViewportSize({ width: 320, height: 568 });
  await page.goto(`/event/${id}`);
  await page.getByTestId('event-bar-going').click();
  await expect(page).toHaveURL(/action-prompt/);
  await press(page, 'Continue with email');
  const { email, password } = await createMember();
  await fill(page, 'Email', email);
  await fill(page, 'Password', password);
  await press(page, 'Sign in');
  await expectGoing(page, 1);

  const restore = await takeBackendDown(page, backend);
  await page.getByTestId('event-rsvp-maybe').click();
  await expect(page.getByTestId('event-rsvp-failed')).toBeVisible({ timeout: 20_000 });
  await expectGoing(page, 1);
  await restore();
  await page.getByTestId('event-rsvp-failed').getByRole('button').click();
  await expectGoing(page, 0);
  await expect
    .poll(() => backend.sql('select going_count from watch_events where id = $1', [id]))
    .toEqual([{ going_count: 0 }]);
});

test('a full event offers its waitlist, also to a guest who answered "maybe"', async ({
  page,
  member: _,
  backend,
  createMember,
}) => {
  const id = await insertEvent(backend, { listed_capacity: 1 });
  const first = await createMember();
  await answerGoing(first, id);
  await page.goto(`/event/${id}`);
  await expectText(page, '1 person plans to be there');

  const answer = page.getByTestId('event-bar-going');
  await expect(answer).toHaveText('Waitlist');
  await page.getByTestId('event-rsvp-maybe').click();
  await expect(answer).toHaveText('Maybe ✓');
  await answer.click();
  await page.getByRole('dialog').getByRole('button', { name: 'Waitlist' }).click();
  await expect(page.getByTestId('event-planning-hub')).toContainText('On the waitlist');
  await expect(page.getByTestId('event-rsvp-going')).toBeHidden();
  // "Maybe" would give up the place in line.
  await page.getByTestId('event-rsvp-maybe').click();
  await expectText(page, 'Give up your spot?');
  await press(page, 'Close');
  await expect(page.getByTestId('event-planning-hub')).toContainText('On the waitlist');
  await expectGoing(page, 1);
});

test('a guest is asked before their place at a full event is lost', async ({ page, member, backend }) => {
  const id = await insertEvent(backend, { listed_capacity: 1 });
  await answerGoing(member, id);
  const expectQuestion = async (answer: 'Close' | 'Give up my spot') => {
    await expectText(page, 'Give up your spot?');
    await press(page, answer);
  };
  await page.goto(`/event/${id}`);
  await page.getByTestId('event-rsvp-maybe').click();
  await expectQuestion('Close');
  await page.getByTestId('event-rsvp-cancel').click();
  await expectQuestion('Close');
  await page.goto(`/event/${id}/guest-hub`);
  await press(page, 'Change response');
  await page.getByRole('radio', { name: 'Maybe' }).click();
  await press(page, 'Save response');
  await expectQuestion('Close');
  await page.goto(`/event/${id}`);
  await expectHeading(page, 'You’re going');

  await page.getByTestId('event-bar-going').click();
  await page.getByRole('dialog').getByRole('button', { name: 'Maybe' }).click();
  await expectQuestion('Give up my spot');
  await expectHeading(page, 'You might go');
  await expect
    .poll(() => backend.sql('select status from event_rsvps where event_id = $1', [id]))
    .toEqual([{ status: 'maybe' }]);
  await page.reload();
  // Nothing is lost now.
  await page.getByTestId('event-rsvp-cancel').click();
  await expectHeading(page, 'Are you going?');
});

test('a check-in is refused without a location or from afar, and accepted at the venue', async ({
  page,
  context,
  member: _,
  backend,
}) => {
  const id = await insertEvent(backend, { ...VENUE, starts_at: hoursFromNow(-1) });
  await page.goto(`/event/${id}`);
  await page.getByTestId('event-check-in').click();
  await expectText(page, /fresh, precise location/);
  await press(page, 'OK');

  await context.grantPermissions(['geolocation']);
  await context.setGeolocation({ latitude: 30.5, longitude: VENUE.lng, accuracy: 10 });
  await page.getByTestId('event-check-in').click();
  await expectText(page, 'You need to be at this venue to check in.');
  await press(page, 'OK');

  await context.setGeolocation({ latitude: VENUE.lat, longitude: VENUE.lng, accuracy: 10 });
  await page.getByTestId('event-check-in').click();
  await expectText(page, /You’re now counted in the crowd/);
  await page.reload();
  await expect(page.getByTestId('event-planning-hub')).toContainText('You’re checked in');
  await expect(page.getByText('Are you going?')).toBeHidden();
});

test('a guest can open a private event only after an invitation, and sees its address only after an RSVP', async ({
  page,
  member,
  backend,
  createMember,
  openBrowser,
}) => {
  const handle = newHandle();
  const guest = await createMember({ profile: { username: handle, display_name: 'Robin Vale' } });
  const id = await insertEvent(backend, {
    ...VENUE,
    created_by: member.id,
    visibility: 'private',
    ends_at: hoursFromNow(27),
  });
  const guestPage = await openBrowser(guest);
  for (const unseen of [randomUUID(), id]) {
    await guestPage.goto(`/event/${unseen}`);
    await expectText(guestPage, 'Event not found');
  }
  expect((await guest.client.from('watch_events').select('id').eq('id', id)).data).toEqual([]);

  await page.goto(`/event/${id}`);
  await expectHeading(page, 'You’re hosting');
  await page.getByTestId('event-invite').click();
  await fill(page, 'Search people to invite', handle);
  await page.getByTestId(`invite-user-${guest.id}`).click();
  await expect(page.getByTestId(`invite-user-${guest.id}`)).toHaveText('Invited');

  const restore = await takeBackendDown(guestPage, backend);
  await guestPage.reload();
  await expectText(guestPage, 'Event unavailable');
  await restore();
  await press(guestPage, 'Try again');
  await expect(guestPage.getByTestId('event-place')).toContainText('shared with confirmed guests');
  await expect(guestPage.getByTestId('event-directions-button')).toBeHidden();
  expect(await readOpenedUrl(guestPage, 'event-google-calendar-button')).not.toMatch(/location=|Lantern/);

  await guestPage.getByTestId('event-rsvp-going').click();
  expect(await readOpenedUrl(guestPage, 'event-directions-button')).toContain('destination=30.2672,-97.7431');

  await expect(guestPage.getByTestId('event-open-room')).toBeVisible();
  await backend.sql(`update event_rsvps set approval_status = 'denied' where event_id = $1`, [id]);
  await guestPage.reload();
  await expectHeading(guestPage, 'Request not approved');
  await expect(guestPage.getByTestId('event-open-room')).toBeHidden();
});

test('an unlisted link opens its event after sign-in, and a wrong token does not', async ({
  page,
  backend,
  createMember,
  openBrowser,
}) => {
  const [host, guest] = await Promise.all([createMember(), createMember()]);
  const id = await insertEvent(backend, { created_by: host.id, visibility: 'event_only' });
  const { data: token } = await host.client.rpc('issue_unlisted_event_link', { p_event_id: id });

  const stranger = await openBrowser(await createMember());
  await stranger.goto(`/event/${id}?invite=${'0'.repeat(64)}`);
  await expectHeading(stranger, 'This invitation isn’t available');

  const restore = await takeBackendDown(stranger, backend);
  await stranger.goto(`/event/${id}?invite=${token}`);
  await expectText(stranger, 'Event unavailable');
  await restore();
  await press(stranger, 'Try again');
  await expectHeading(stranger, 'Rooftop Salsa');

  await page.goto(`/event/${id}?invite=${token}`);
  await press(page, /email/i);
  await fill(page, 'Email', guest.email);
  await fill(page, 'Password', guest.password);
  await press(page, 'Sign in');
  await expectHeading(page, 'Rooftop Salsa');
});

test.describe('at the pixel density of a phone', () => {
  test.use({ deviceScaleFactor: 3 });

  test('sharing copies a link to the event, and saves pictures that lead to it', async ({
    page,
    context,
    member: _,
    backend,
  }) => {
    await context.grantPermissions(['clipboard-read', 'clipboard-write']);
    const id = await insertEvent(backend, { ...VENUE, title: 'Salsa & Son' });
    await page.goto(`/event/${id}`);
    await press(page, 'More options');
    await expectBriefly(page, 'Link copied', () => press(page, 'Copy link'));
    const link = await page.evaluate(() => navigator.clipboard.readText());
    expect(link).toContain(id);

    await page.getByTestId('event-share').click();
    expect(readPngSize(await saveSharePicture(page, 'flyer'))).toEqual({ width: 1080, height: 1920 });
    await page.reload();
    await page.getByTestId('event-share').click();
    expect(await decodeQr(page, await saveSharePicture(page, 'qr'))).toBe(link);

    await page.reload();
    await page.getByTestId('event-share').click();
    const message = new URL(await readOpenedUrl(page, 'share-whatsapp')).searchParams.get('text');
    expect(message).toContain('Salsa & Son');
    expect(message).toContain(link);
  });
});

test('pressing a card shows the event’s page before the backend has answered', async ({
  page,
  member: _,
}) => {
  await page.route('**/rpc/get_event_standing', () => undefined);
  await page.goto('/');
  await page
    .getByTestId(/event-card/)
    .getByRole('button')
    .first()
    .click();
  await expect(page.getByTestId('event-schedule')).toBeVisible();
});

test('when the app returns from the background, it shows that the event was cancelled in the meantime', async ({
  page,
  backend,
}) => {
  const eventId = await insertEvent(backend);
  await page.goto(`/event/${eventId}`);
  await expect(page.getByTestId('event-rsvp-going')).toBeVisible();
  await backend.sql(`update watch_events set status = 'cancelled' where id = $1`, [eventId]);

  await leaveAndReturn(page);
  await expectText(page, 'This event was cancelled.');
  await expect(page.getByTestId('event-rsvp-going')).toBeHidden();
});

test('rapid presses on the like and repost buttons end in the right state, and a change that fails is undone', async ({
  page,
  member: _,
  backend,
}) => {
  const id = await insertEvent(backend);
  const [like, repost, save] = [
    page.getByTestId('event-like'),
    page.getByTestId('event-repost'),
    page.getByTestId('event-save'),
  ];
  await page.goto(`/event/${id}`);
  await expectGoing(page, 0);

  await pressQuickly(like, 3);
  await pressQuickly(repost, 5);
  await save.click();
  const expectAllOn = async () => {
    for (const button of [like, repost, save]) await expect(button).toHaveAttribute('aria-pressed', 'true');
    for (const button of [like, repost]) await expect(button).toHaveText(/^\D*1\D*$/);
  };
  await expectAllOn();
  await expect
    .poll(() =>
      backend.sql('select like_count, repost_count, save_count from watch_events where id = $1', [id]),
    )
    .toEqual([{ like_count: 1, repost_count: 1, save_count: 1 }]);
  await page.reload();
  await expectAllOn();

  const restore = await takeBackendDown(page, backend);
  await expectBriefly(page, 'That didn’t go through.', async () => {
    await save.click();
    await like.click();
  });
  await expectAllOn();
  await restore();

  await like.click();
  await expect(like).toHaveText(/^\D*$/);
  await expect
    .poll(() => backend.sql('select like_count from watch_events where id = $1', [id]))
    .toEqual([{ like_count: 0 }]);
});

test('the page shows the event’s approved moments, and opens one', async ({ page, member: _, backend }) => {
  const id = await insertEvent(backend);
  await backend.sql(
    `insert into video_moments
       (event_id, title, moderation_status, source_type, provider, rights_status, playback_url, thumbnail_url)
     select $1, title, status, 'user_clip', 'oravine', 'user_generated',
       (select media_url from pulse_clips where media_url ~ '^http.*mp4$' order by created_at limit 1),
       (select thumbnail_url from video_moments order by created_at limit 1)
     from (values ('The encore', 'approved'), ('Not reviewed', 'pending')) as moments (title, status)`,
    [id],
  );
  await page.goto(`/event/${id}`);
  const section = page.getByTestId('event-video-moments-section');
  await expect(section).toContainText('The encore');
  await expect(section).not.toContainText('Not reviewed');
  await section.getByText('The encore').click();
  await expect(page.getByTestId('media-viewer').locator('video')).toBeVisible();
});

test('while a changed event is reviewed, strangers can’t open it, and its guests keep their places and the address', async ({
  page,
  member,
  backend,
  createMember,
  openBrowser,
}) => {
  const host = await createMember();
  const location = { venueAddress: '12 Oak Lane, Austin', venueLat: 30.2672, venueLng: -97.7431 };
  const id = await insertEvent(backend, { created_by: host.id, source_payload: { location } });
  await answerGoing(member, id);
  await host.client.from('watch_events').update({ title: 'Rooftop Bachata' }).eq('id', id).throwOnError();

  await page.goto(`/event/${id}`);
  await expectHeading(page, 'Rooftop Bachata');
  await expectText(page, /If you have a spot, you keep it/);
  await expect(page.getByTestId('event-place')).toContainText('12 Oak Lane');

  const stranger = await openBrowser(await createMember());
  await stranger.goto(`/event/${id}`);
  await expectText(stranger, /not found/i);

  await page.getByTestId('event-rsvp-cancel').click();
  await expectHeading(page, 'Your RSVP is cancelled');
});
