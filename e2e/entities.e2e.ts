import { randomUUID } from 'node:crypto';

import type { Page } from '@playwright/test';

import type { BackendKit, Member } from '@dev/backend/testing/backendKit';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { GENERATED_LOCAL_PRO_TEAMS } from '@/domain/sports/catalogs/proTeams';

import { expectHeading, expectText, fill, press } from './support/entry';
import { expect, takeBackendDown, test } from './support/journey';
import { uniqueName } from './support/members';

async function createEntity(backend: BackendKit, entityType: string, name: string, more: object = {}) {
  const { data } = await backend
    .service()
    .from('public_entities')
    .insert({ entity_type: entityType, name, ...more })
    .select('id, slug')
    .single()
    .throwOnError();
  return data;
}

async function createPlace(backend: BackendKit, name: string) {
  const { data } = await backend
    .service()
    .from('watch_places')
    .insert({ name, venue_type: 'music_venue', city_key: 'miami', city_name: 'Miami', lat: 25.8, lng: -80.2 })
    .select('id')
    .single()
    .throwOnError();
  return data.id;
}

const credit = (backend: BackendKit, eventId: string, entityId: string, role: string) =>
  backend.sql('insert into event_entities (event_id, public_entity_id, role) values ($1, $2, $3)', [
    eventId,
    entityId,
    role,
  ]);

const befriend = (backend: BackendKit, one: Member, other: Member) =>
  backend.sql(
    `insert into user_follows (user_id, subject_type, subject_key)
     values ($1::uuid, 'user', $2::text), ($2::uuid, 'user', $1::text)`,
    [one.id, other.id],
  );

test('an event leads a guest to its organizer, artist and venue, whose shared links open the same pages', async ({
  openBrowser,
  backend,
}) => {
  const [venueName, artistName, organizerName, title] = [
    uniqueName('Harbor Room'),
    uniqueName('Luz Verde'),
    uniqueName('Night Shift'),
    uniqueName('Opening'),
  ];
  const placeId = await createPlace(backend, venueName);
  const artist = await createEntity(backend, 'artist', artistName);
  const eventId = await insertEvent(backend, { title, watch_place_id: placeId, starts_at: hoursFromNow(2) });
  await credit(backend, eventId, artist.id, 'artist');
  const organizer = await createEntity(backend, 'organizer', organizerName);
  await credit(backend, eventId, organizer.id, 'organizer');

  const page = await openBrowser();
  await page.goto(`/event/${eventId}`);
  await page.getByTestId('event-credit-organizer').getByText(organizerName).click();
  await expectHeading(page, organizerName);
  await page.goBack();
  await page.getByTestId(`event-artist-link-${artist.id}`).click();
  await expectHeading(page, artistName);
  await expect(page.getByTestId('organizer-event-showcase')).toContainText(title);
  await page.getByTestId(`entity-connections-venues-${placeId}`).click();
  await expectHeading(page, venueName);
  await expect(page.getByTestId('venue-live-active_tonight')).toContainText(title);

  await page.goto(`/entity/artist/${artist.slug}`);
  await expectHeading(page, artistName);
  await page.goto(`/place/${placeId}`);
  await expectHeading(page, venueName);
});

test('the pages of a venue and an artist show current events but no postponed ones, and a refresh adds new events', async ({
  openBrowser,
  backend,
}) => {
  const [venueName, artistName, on, postponed] = ['Harbor Room', 'Luz Verde', 'Long Night', 'Put Off'].map(
    uniqueName,
  );
  const placeId = await createPlace(backend, venueName ?? '');
  const artist = await createEntity(backend, 'artist', artistName ?? '');
  const here = { watch_place_id: placeId };
  const events = [
    { ...here, title: on, starts_at: hoursFromNow(-6), ends_at: hoursFromNow(2) },
    { ...here, title: postponed, starts_at: hoursFromNow(2), status: 'postponed' },
  ];
  for (const event of events) await credit(backend, await insertEvent(backend, event), artist.id, 'artist');

  const page = await openBrowser();
  await page.goto(`/place/${placeId}`);
  await expect(page.getByTestId('venue-live-happening-now')).toContainText(on ?? '');
  await page.goto(`/entity/artist/${artist.slug}`);
  await expect(page.getByTestId('organizer-event-showcase')).toContainText(on ?? '');
  await expect(page.getByText(postponed ?? '')).toHaveCount(0);

  const added = uniqueName('Extra Night');
  await credit(backend, await insertEvent(backend, { title: added }), artist.id, 'artist');
  await page.getByTestId('refresh-control').press('Enter');
  await expect(page.getByTestId('organizer-event-showcase')).toContainText(added);
});

test('an unknown profile is not found, and an outage offers a retry', async ({ openBrowser, backend }) => {
  const { id } = await createEntity(backend, 'organizer', 'Quiet Desk');
  const page = await openBrowser();
  await page.goto(`/entity/artist/${randomUUID()}`);
  await expectText(page, 'Profile not found');

  const bringBack = await takeBackendDown(page, backend);
  await page.goto(`/entity/organizer/${id}`);
  const retry = page.getByRole('button', { name: /retry|try again/i }).first();
  await expect(retry).toBeVisible({ timeout: 15_000 });
  await bringBack();
  await retry.click();
  await expectHeading(page, 'Quiet Desk');
});

test('a member who claims a venue and an artist can edit their pages after staff have approved the claims, but others can’t', async ({
  page,
  member,
  backend,
  createMember,
  openBrowser,
}) => {
  const placeId = await createPlace(backend, uniqueName('Salt Cellar'));
  const artist = await createEntity(backend, 'artist', uniqueName('Nora Vale'));

  await page.goto(`/place/${placeId}`);
  await press(page, 'Claim');
  await page.getByLabel('Business email').fill('door@example.com');
  await page.getByTestId('venue-claim-submit').click();
  await expect(page.getByTestId('venue-claim-pending')).toBeVisible();
  await page.goBack();
  await expect(page.getByTestId('entity-claim-pending')).toBeVisible();

  await page.goto(`/entity/artist/${artist.id}`);
  await press(page, 'Claim');
  await expect(page.getByTestId('entity-claim-pending')).toBeVisible();
  await page.reload();
  await expect(page.getByTestId('entity-claim-pending')).toBeVisible();
  await page.goto(`/entity/artist/${artist.id}/edit`);
  await expectText(page, 'This profile can’t be edited');

  await backend.sql(`update entity_claims set status = 'approved' where claimant_user_id = $1`, [member.id]);
  const other = await createMember();
  const othersPage = await openBrowser(other);
  for (const path of [`/entity/artist/${artist.id}`, `/entity/venue/${placeId}`]) {
    const bio = uniqueName('Late sets');
    await page.goto(path);
    await page.getByTestId('entity-profile-edit').click();
    await page.getByLabel('Bio').fill(bio);
    await page.getByTestId('entity-edit-save').click();
    await expectText(page, bio);
    await expect(page.getByTestId('entity-claim-pending')).toBeHidden();

    await othersPage.goto(path);
    await expectText(othersPage, bio);
    await expect(othersPage.getByTestId('entity-claim')).toBeHidden();
    await othersPage.goto(`${path}/edit`);
    await expectText(othersPage, 'This profile can’t be edited');
  }
  const { error } = await other.client.rpc('update_my_entity_collaboration_profile', {
    p_entity_id: placeId,
  });
  expect(error?.message).toBe('not_entity_owner');
});

const atEvent = async (backend: BackendKit) => `/event/${await insertEvent(backend)}`;
const inRoom = async (backend: BackendKit) => `${await atEvent(backend)}/comments`;

type GuestPress = {
  open: (backend: BackendKit) => Promise<string>;
  tab?: string;
  button: string;
  expectDone: (page: Page) => Promise<void>;
};
const GUEST_PRESSES: Record<string, GuestPress> = {
  'a like': {
    open: atEvent,
    button: 'Like',
    async expectDone(page) {
      await expect(page).toHaveURL(/event/);
      await expect(page.getByTestId('event-like').filter({ visible: true })).toContainText('1');
    },
  },
  'an invitation': {
    open: atEvent,
    button: 'Invite people',
    expectDone: (page) => expect(page.getByTestId('share-sheet')).toBeVisible(),
  },
  'a chat': {
    open: inRoom,
    button: 'Sign in to chat',
    expectDone: (page) => expect(page.getByRole('textbox', { name: 'Message the room' })).toBeFocused(),
  },
  'a plan': {
    open: inRoom,
    tab: 'Plans',
    button: 'Make a plan',
    expectDone: (page) => expect(page.getByRole('textbox', { name: 'Meeting point' })).toBeVisible(),
  },
  'a scene': {
    open: inRoom,
    tab: 'Media',
    button: 'Share a scene',
    expectDone: (page) => expect(page).toHaveURL(/camera-composer.*eventId/),
  },
  'the claim of an artist': {
    open: async (backend) =>
      `/entity/artist/${(await createEntity(backend, 'artist', uniqueName('Nora Vale'))).id}`,
    button: 'Claim',
    expectDone: (page) => expect(page.getByTestId('entity-claim-pending')).toBeVisible(),
  },
  'the claim of a venue': {
    open: async (backend) => `/place/${await createPlace(backend, uniqueName('Salt Cellar'))}`,
    button: 'Claim',
    expectDone: (page) => expect(page.getByTestId('venue-claim-submit')).toBeVisible(),
  },
};

for (const [what, { open, tab, button, expectDone }] of Object.entries(GUEST_PRESSES))
  test(`${what} that a guest started continues in the same place after they have signed in`, async ({
    openBrowser,
    createMember,
    backend,
  }) => {
    const page = await openBrowser();
    await page.goto(await open(backend));
    if (tab) await page.getByRole('tab', { name: tab }).click();
    await press(page, button);
    await press(page, 'Continue with email');
    const { email, password } = await createMember();
    await fill(page, 'Email', email);
    await fill(page, 'Password', password);
    await press(page, 'Sign in');
    await expectDone(page);
  });

test('a follower finds a promoter’s update in Following and on the promoter’s page', async ({
  page,
  member,
  backend,
  createMember,
  openBrowser,
}) => {
  const [name, text] = [uniqueName('Moth Parade'), uniqueName('Doors at nine')];
  const promoter = await createMember();
  const { id } = await createEntity(backend, 'promoter', name, { claimed_by_user_id: promoter.id });
  const eventId = await insertEvent(backend, { title: 'Moth Ball', starts_at: hoursFromNow(30) });
  await credit(backend, eventId, id, 'promoter');

  await page.goto(`/entity/promoter/${id}`);
  await page.getByTestId('follow-button').click();
  await expect(page.getByTestId('follow-button')).toHaveText('Following');
  await expect(page.getByTestId('entity-follower-count')).toHaveText('1 follower');

  const promotersPage = await openBrowser(promoter);
  await promotersPage.goto(`/entity/promoter/${id}`);
  await promotersPage.getByTestId('promoter-update-compose').click();
  await promotersPage.getByTestId('promoter-update-text').fill(text);
  await promotersPage.getByTestId('promoter-update-publish').click();
  await expect(promotersPage.getByTestId('promoter-updates')).toContainText(text);

  await page.goto('/');
  await page.getByTestId('home-view-following').click();
  await page.getByTestId('following-activity').filter({ hasText: text }).getByRole('button').first().click();
  await expectHeading(page, name);
  expect(member.id).not.toBe(promoter.id);

  // Some browsers can't share a picture.
  await page.evaluate(() => Object.defineProperty(navigator, 'share', { value: undefined }));
  await press(page, 'Share as Story');
  await expect(page.getByTestId('share-sheet')).toBeVisible();
});

async function seesFriend(page: Page, placeId: string) {
  await page.goto(`/place/${placeId}`);
  await expect(page.getByTestId('venue-tab-live')).toBeVisible();
  await expect(page.getByTestId('venue-live-location')).toBeVisible();
  return page.getByTestId('venue-live-friends-here');
}

test('a check-in at a venue is shown to friends until it ends, and to nobody else', async ({
  page,
  member,
  backend,
  createMember,
  openBrowser,
}) => {
  const placeId = await createPlace(backend, uniqueName('Low Lantern'));
  const friend = await createMember({ profile: { display_name: 'Bea Soler' } });
  const [fan, former] = [await createMember(), await createMember()];
  await befriend(backend, member, friend);
  await befriend(backend, former, friend);
  await backend.sql('insert into user_blocks (blocker_id, blocked_id) values ($1, $2)', [
    friend.id,
    former.id,
  ]);
  await backend.sql(
    `insert into user_follows (user_id, subject_type, subject_key) values ($1::uuid, 'user', $2::text)`,
    [fan.id, friend.id],
  );
  const eventId = await insertEvent(backend, { watch_place_id: placeId, starts_at: hoursFromNow(-1) });
  await backend.sql(
    `insert into event_checkins (event_id, user_id, visibility, expires_at)
     values ($1, $2, 'event_only', now() + interval '1 hour')`,
    [eventId, friend.id],
  );

  await expect(await seesFriend(page, placeId)).toHaveText('Bea Soler here');
  for (const stranger of [await openBrowser(fan), await openBrowser(former), await openBrowser()]) {
    await expect(await seesFriend(stranger, placeId)).toBeHidden();
    await expect(stranger.getByTestId('venue-live-activity')).toBeHidden();
  }

  await backend.sql(`update event_checkins set expires_at = now() where user_id = $1`, [friend.id]);
  await expect(await seesFriend(page, placeId)).toBeHidden();
});

test('a local team’s page leads to the team’s next game, and the member still follows the team after a reload', async ({
  page,
  member,
}) => {
  // Only one of the sample games is live, and that is a basketball game. So a hockey team always has a next game.
  const team = GENERATED_LOCAL_PRO_TEAMS.find(({ label }) => label === 'New York Rangers');
  await page.goto(`/entity/team/local-pro:${team?.id}`);
  await expect(page.getByTestId('entity-team-matchday-overview')).toContainText('Next game');
  await page.getByTestId('follow-button').click();
  await expect(page.getByTestId('follow-button')).toHaveText('Following');
  await page.reload();
  await expect(page.getByTestId('follow-button')).toHaveText('Following');
  const { data } = await member.client.from('user_follows').select('subject_type').throwOnError();
  expect(data).toEqual([{ subject_type: 'team' }]);
  await page.getByTestId(/^team-fixture-/).click();
  await expect(page.getByTestId('sports-game-screen')).toBeVisible();
});
