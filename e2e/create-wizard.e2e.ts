import type { Page } from '@playwright/test';

import type { BackendKit, Member } from '@dev/backend/testing/backendKit';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { delay } from '@/core/async/timeout';
import { MINUTE_MS } from '@/core/time/durations';

import { button, fill, press } from './support/entry';
import { createGate } from './support/gate';
import { expect, test } from './support/journey';

/** Loading a page starts the whole app, which takes long on a slow machine. */
const COLD_LOAD = { timeout: 45_000 };
test.describe.configure({ timeout: 150_000 });

const PHOTO = 'assets/images/welcome-crowd-background.jpg';

test('a member asks to promote one of their events, after the form has said what is missing', async ({
  page,
  backend,
  member,
}) => {
  const id = await insertEvent(backend, { created_by: member.id, title: 'Vinyl Swap', status: 'published' });

  await page.goto('/create/manage');
  await page.getByTestId(/^manage-event-more-/).click(COLD_LOAD);
  await page.getByText('Request promotion').click();
  await expect(page.getByTestId(`create-promote-item-${id}`)).toBeChecked();
  await page.getByTestId('create-promote-submit').click();
  await expect(page.getByText('Choose an audience.')).toBeVisible();
  await page.getByTestId('create-promote-audience-nearby').click();
  await page.getByTestId('create-promote-submit').dblclick();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page).toHaveURL(/\/create\/manage/);
  expect(
    await backend.sql('select from private.promotion_requests where content_id = $1', [id]),
  ).toHaveLength(1);
});

test('an update with a photo and a place is posted once, even if its button is pressed twice', async ({
  page,
  backend,
  member,
}) => {
  await page.goto('/');
  await page.getByTestId('tab-create').click(COLD_LOAD);
  await page.getByTestId('create-action-post_update').click();
  await page.getByTestId('post-update-publish').click();
  await expect(page.getByText('Add text for your update.')).toBeVisible();
  await page.getByTestId('post-update-text').fill('Free tacos until nine');

  const choosing = page.waitForEvent('filechooser');
  await page.getByTestId('create-draft-media-library').click();
  await (await choosing).setFiles(PHOTO);
  await expect(page.getByTestId('create-draft-media')).toBeVisible();
  await page.getByTestId('post-update-context-place').click();
  await page
    .getByTestId(/^create-place-[0-9a-f]{8}-/)
    .first()
    .click();
  await expect(page.getByTestId('create-place-selected')).toBeVisible();

  await page.getByTestId('post-update-publish').dblclick();
  await expect(page.getByTestId('create-success-screen')).toBeVisible();
  const posts = await backend.sql(
    `select content_text, place_id is not null as placed, creator_media_asset_id is not null as pictured
     from pulse_posts where creator_id = $1`,
    [member.id],
  );
  expect(posts).toEqual([{ content_text: 'Free tacos until nine', placed: true, pictured: true }]);
});

const WORLD_CUP = 'openfootball/worldcup.json';

/** Keeps both tournaments active for this browser after their end, as staff can do for everyone. */
async function reviveTournaments(page: Page) {
  await page.context().route('**/rest/v1/app_feature_flags*', (route) =>
    route.fulfill({
      json: ['world_cup_2026', 'super_bowl_lxi'].map((id) => ({ key: `${id}_force_active`, enabled: true })),
      headers: { 'access-control-allow-origin': '*' },
    }),
  );
}

async function setTime(page: Page, field: string, time: string) {
  await page.getByTestId(field).click();
  const sheet = page.getByTestId(`${field}-sheet`);
  await sheet.locator('input[type=time]').fill(time);
  await sheet.getByRole('button', { name: 'Done' }).click();
  await expect(sheet).toBeHidden();
}

async function listMatch(backend: BackendKit, number: number, teams: [string, string]) {
  const match = {
    source_name: WORLD_CUP,
    match_number: number,
    team1_name: teams[0],
    team2_name: teams[1],
    city_key: 'los-angeles',
    kickoff_at: hoursFromNow(48),
  };
  await backend
    .service()
    .from('matches')
    .upsert(match, { onConflict: 'source_name,match_number' })
    .throwOnError();
  return match;
}

test('three steps create an overnight event, and the first two say what is missing', async ({
  page,
  backend,
  member,
}) => {
  await page.goto('/');
  await page.getByTestId('tab-create').click(COLD_LOAD);
  await page.getByTestId('create-tab-steps').click();
  await page.getByTestId('create-category-next').click();
  await expect(page.getByText('Pick a category to continue.')).toBeVisible();
  await page.getByTestId('create-category-nightlife').click();
  await page.getByTestId('create-category-next').click();

  const link = `https://nights.example.com/${member.id}`;
  await insertEvent(backend, { title: 'Warehouse Night', source_url: link });
  await page.getByTestId('create-event-link-toggle').click();
  await page.getByTestId('create-event-link-input').fill(`${link}?utm_source=mail`);
  await page.getByTestId('create-event-link-lookup').click();
  const found = page.getByTestId('create-event-link-result');
  await expect(found).toContainText('Warehouse Night');
  await found.getByRole('button').click();
  await expect(page).toHaveURL(/\/event\//);
  await page.goBack();

  await page.getByTestId('create-details-next').click();
  await expect(page.getByText('Title must be at least 3 characters.')).toBeVisible();
  await page.getByTestId('create-details-title').fill('Late Shift');
  await page.getByTestId('create-details-where').click();
  await page.getByTestId('event-where-manual').click();
  await page.getByTestId('event-where-manual-venue').fill('The Cellar');
  await page.getByTestId('event-where-manual-city').fill('Austin');
  await page.getByTestId('event-where-done').click();
  await setTime(page, 'create-start-time', '22:00');
  await setTime(page, 'create-end-time', '22:15');
  await page.getByTestId('create-details-next').click();
  await expect(page.getByText('End time must be at least 30 minutes after start.')).toBeVisible();
  await setTime(page, 'create-end-time', '00:30');
  await page.getByTestId('create-details-next').click();

  await expect(page.getByTestId('event-preview')).toContainText('Late Shift');
  await page.getByTestId('create-preview-next').click();
  await expect(page.getByTestId('create-success-screen')).toBeVisible();
  const events = await backend.sql(
    `select title, extract(epoch from ends_at - starts_at)::int / 60 as minutes, event_category
     from watch_events where created_by = $1`,
    [member.id],
  );
  expect(events).toEqual([{ title: 'Late Shift', minutes: 150, event_category: 'nightlife' }]);
});

test('a watch party starts at the kick-off of the chosen match, also for a team that isn’t the member’s own', async ({
  page,
  backend,
  member,
}) => {
  const { kickoff_at } = await listMatch(backend, 101, ['Brazil', 'Canada']);
  await reviveTournaments(page);
  await page.goto('/create');
  await page.getByTestId('create-matchday-watch_party').click(COLD_LOAD);

  await page.getByTestId('world-cup-host-city').click();
  await page.getByTestId('world-cup-city-los-angeles').click();
  await page.getByTestId('world-cup-basics-next').click();
  await expect(page.getByText('Choose the match supporters will watch together.')).toBeVisible();
  await page.getByTestId('world-cup-team').click();
  await page.getByTestId('world-cup-team-BR').click();
  await page.getByTestId('create-match').click();
  await page.getByText('Brazil vs Canada').click();
  await page.getByTestId('world-cup-basics-next').click();

  await page.getByTestId('world-cup-venue').fill('Pier 9');
  await page.getByTestId('world-cup-location-next').click();
  await page.getByTestId('world-cup-preview-next').click();
  await expect(page.getByTestId('create-success-screen')).toBeVisible();
  const [event] = await backend.sql<{ starts_at: Date }>(
    `select city_key, event_category, venue_name, source_payload ->> 'teamCode' as team, starts_at
     from watch_events where created_by = $1`,
    [member.id],
  );
  expect(event).toMatchObject({
    city_key: 'los-angeles',
    event_category: 'world_cup_watch_party',
    venue_name: 'Pier 9',
    team: 'BR',
  });
  expect(new Date(event?.starts_at ?? 0).toISOString().slice(0, 16)).toBe(kickoff_at.slice(0, 16));
});

test('a watch party that is started after an unfinished edit contains nothing of the edited event, which stays unchanged', async ({
  page,
  backend,
  member,
}) => {
  await listMatch(backend, 103, ['Ghana', 'Norway']);
  const edited = await insertEvent(backend, {
    created_by: member.id,
    status: 'published',
    visibility: 'private',
    title: 'Kitchen Concert',
    venue_name: '12 Canal Street',
    source_payload: { description: 'Ring twice.', dressCode: 'Socks' },
  });
  const stored = () =>
    backend.sql(
      `select event.id, title, visibility, coalesce(exact.venue_name, event.venue_name) as venue,
         source_payload ->> 'description' as description, source_payload ->> 'dressCode' as dress_code
       from watch_events event left join event_exact_locations exact on exact.event_id = event.id
       where created_by = $1 order by event.created_at`,
      [member.id],
    );
  const [before] = await stored();

  await reviveTournaments(page);
  await page.goto(`/create/edit/${edited}`);
  await page.getByTestId('event-canvas-title').fill('Something else', COLD_LOAD);
  await page.goto('/create/super-bowl/watch-party');
  await expect(page.getByTestId('event-canvas-title')).toHaveValue('');
  await page.goto(`/create/edit/${edited}`);
  await button(page, 'Continue').click(COLD_LOAD);
  await expect(page.getByTestId('event-canvas-title')).toHaveValue('Something else');
  await press(page, 'Back');
  await press(page, 'Discard');
  await page.getByTestId('tab-create').click();
  await page.getByTestId('create-matchday-watch_party').click();
  await expect(page.getByTestId('world-cup-title')).toHaveValue('Matchday watch party');
  await page.getByTestId('world-cup-host-city').click();
  await page.getByTestId('world-cup-city-los-angeles').click();
  await page.getByTestId('create-match').click();
  await page.getByText('Ghana vs Norway').click();
  await page.getByTestId('world-cup-basics-next').click();
  await expect(page.getByTestId('world-cup-venue')).toHaveValue('');
  await page.getByTestId('world-cup-venue').fill('Pier 9');
  await page.getByTestId('world-cup-location-next').click();
  await page.getByTestId('world-cup-preview-next').click();
  await expect(page.getByTestId('create-success-screen')).toBeVisible();

  const [kept, party] = await stored();
  expect(kept).toEqual(before);
  expect(party).toMatchObject({
    visibility: 'public',
    venue: 'Pier 9',
    description: 'Watch the match together with other fans.',
    dress_code: null,
  });
});

test('a fan meetup needs no match, and after the tournament, a link to the meetup’s form opens the promotion form', async ({
  page,
  backend,
  openBrowser,
  member,
}) => {
  const later = await openBrowser(member);
  await later.goto('/create/world-cup/fan-meetup/spot');
  await expect(later).toHaveURL(/\/create\/promote/, COLD_LOAD);

  await reviveTournaments(page);
  await page.goto('/create/world-cup/fan-meetup');
  await page.getByTestId('world-cup-host-city').click(COLD_LOAD);
  await page.getByTestId('world-cup-city-toronto').click();
  await page.getByTestId('world-cup-basics-next').click();
  await page.getByTestId('world-cup-location-next').click();
  await expect(page.getByText('Add a meeting spot before publishing.')).toBeVisible();
  await page.getByTestId('world-cup-area').fill('Harbourfront');
  await page.getByTestId('world-cup-venue').fill('Under the clock');
  await page.getByTestId('world-cup-location-next').click();
  await page.getByTestId('world-cup-preview-next').click();
  await expect(page.getByTestId('create-success-screen')).toBeVisible();
  const meetups = 'select is_world_cup_event, match_id from watch_events where created_by = $1';
  expect(await backend.sql(meetups, [member.id])).toEqual([{ is_world_cup_event: true, match_id: null }]);
});

test('a soccer matchday is stored with its listed place and its match', async ({ page, backend, member }) => {
  await listMatch(backend, 102, ['Japan', 'Qatar']);
  await reviveTournaments(page);
  await page.goto('/create/category');
  await page.getByTestId('create-category-watch_party').click(COLD_LOAD);
  await page.getByTestId('create-category-next').click();
  await page.getByTestId('create-details-title').fill('Early kick-off');
  await page.getByTestId('create-subtype-soccer_matchday').click();
  await page.getByTestId('world-cup-host-city').click();
  await page.getByTestId('world-cup-city-los-angeles').click();
  await page.getByTestId('create-match').click();
  await page.getByText('Japan vs Qatar').click();
  await page.getByTestId('create-details-next').click();
  await expect(page.getByText('Enter a valid venue.')).toBeVisible();
  await page
    .getByTestId(/^create-place-[0-9a-f]{8}-/)
    .first()
    .click();
  await page.getByTestId('create-details-next').click();
  await page.getByTestId('create-preview-next').click();
  await expect(page.getByTestId('create-success-screen')).toBeVisible();
  const events = await backend.sql(
    `select event.id, is_world_cup_event, match_number, place.name = venue_name as named_alone
     from watch_events event join matches on matches.id = match_id join watch_places place on place.id = watch_place_id
     where event.created_by = $1`,
    [member.id],
  );
  expect(events).toMatchObject([{ is_world_cup_event: true, match_number: 102, named_alone: true }]);

  await page.goto(`/create/edit/${String(events[0]?.id)}`);
  await expect(page.getByTestId('create-match')).toContainText('Japan vs Qatar', COLD_LOAD);
});

async function leapAhead(page: Page, byMs: number) {
  const clock = await page.evaluateHandle((leap) => {
    const { now } = Date;
    Date.now = () => now() + leap;
    return { restore: () => void (Date.now = now) };
  }, byMs);
  return () => clock.evaluate(({ restore }) => restore());
}

async function runProfile(backend: BackendKit, member: Member) {
  await backend.sql(`insert into pilot_entitlements values ($1, 'promoter_organizer_beta')`, [member.id]);
  await member.client.rpc('claim_my_promoter_entity', { p_display_name: 'Ana Presents' }).throwOnError();
  const [entity] = await backend.sql('select id from public_entities where claimed_by_user_id = $1', [
    member.id,
  ]);
  const entityId = String(entity?.id);
  const event = await insertEvent(backend, { title: 'Late set' });
  await backend.sql(`insert into event_entities values ($1, $2, 'promoter')`, [event, entityId]);
  return { entityId, event };
}

async function actAs(page: Page, key: string) {
  await page.getByTestId('acting-as-switcher').click();
  await page.getByTestId(`acting-as-${key}`).click();
}

test('an update that a member posts as a profile must name one of the profile’s events, and never gets another author', async ({
  page,
  backend,
  member,
}) => {
  const { entityId, event } = await runProfile(backend, member);
  await page.goto('/create/post-update');
  await page.getByTestId('post-update-text').fill('Doors at nine', COLD_LOAD);
  await actAs(page, entityId);
  await expect(page.getByTestId('create-draft-media-library')).toBeHidden();
  await page.reload();
  await expect(page.getByTestId('post-update-text')).toHaveValue('Doors at nine', COLD_LOAD);
  await expect(page.getByTestId('create-draft-media-library')).toBeHidden();

  // The member loses the profile, and gets it back after they have made the update their own.
  const setOwner = (id: string | null) =>
    backend.sql('update public_entities set claimed_by_user_id = $1 where id = $2', [id, entityId]);
  await setOwner(null);
  await page.reload();
  await page.getByTestId('post-update-publish').click(COLD_LOAD);
  await expect(page.getByTestId('post-update-error')).toContainText('Posting identity changed');
  await setOwner(member.id);
  await page.reload();
  await expect(page.getByTestId('create-draft-media-library')).toBeVisible(COLD_LOAD);
  await actAs(page, entityId);
  await actAs(page, 'person');
  await page.reload();
  await expect(page.getByTestId('create-draft-media-library')).toBeVisible(COLD_LOAD);
  await actAs(page, entityId);

  await page.getByTestId('post-update-publish').click();
  await expect(page.getByText('Attach one of this profile’s events.')).toBeVisible();
  await page.getByTestId(`organizer-update-attach-${event}`).click();

  // After a reload, the app doesn't know immediately for which profiles the member can post. Until it knows, it must
  // not offer to post in the member's own name.
  let isLost = true;
  await page.route(/organizer_memberships/, async (route) => {
    if (isLost) return route.abort();
    await delay(3000);
    return route.fallback();
  });
  await page.reload();
  await expect(page.getByText('Couldn’t load')).toBeVisible(COLD_LOAD);
  await expect(page.getByTestId('post-update-text')).toBeHidden();
  isLost = false;
  await press(page, 'Try again');
  await expect(page.getByTestId('post-update-text')).toHaveValue('Doors at nine', COLD_LOAD);
  await expect(page.getByTestId('create-draft-media-library')).toBeHidden({ timeout: 1000 });
  await page.getByTestId('post-update-publish').dblclick();
  await expect(page.getByTestId('create-success-screen')).toBeVisible();

  const sent = await backend.sql(
    `select body, event_id from promoter_updates join promoter_update_events on update_id = id where entity_id = $1`,
    [entityId],
  );
  expect(sent).toEqual([{ body: 'Doors at nine', event_id: event }]);
  expect(await backend.sql('select from pulse_posts where creator_id = $1', [member.id])).toEqual([]);
});

test('an update isn’t posted if its author changes while the session is renewed, or if the session ends while the update is sent', async ({
  page,
  backend,
  member,
  createMember,
}) => {
  const { entityId, event } = await runProfile(backend, member);
  const renewal = createGate();
  await page.goto('/create/post-update');
  await page.getByTestId('post-update-text').fill('Doors at nine', COLD_LOAD);
  await actAs(page, entityId);
  await page.getByTestId(`organizer-update-attach-${event}`).click();

  await page.route('**/auth/v1/token*', (route) => renewal.promise.then(() => route.continue()), {
    times: 1,
  });
  const renewing = page.waitForRequest('**/auth/v1/token*');
  const endLeap = await leapAhead(page, 59.8 * MINUTE_MS);
  await page.getByTestId('post-update-publish').click();
  await renewing;
  await endLeap();
  await actAs(page, 'person');
  renewal.resolve();
  await expect(page.getByTestId('post-update-error')).toContainText('Posting identity changed');

  // The session is ended on another device while the update is being sent. The app learns this only from the backend's
  // refusal.
  await actAs(page, entityId);
  await page.getByTestId(`organizer-update-attach-${event}`).click();
  await page.route(
    '**/rest/v1/rpc/publish_promoter_update*',
    async (route) => {
      await backend.sql('delete from auth.sessions where user_id = $1', [member.id]);
      await route.continue();
    },
    { times: 1 },
  );
  await page.getByTestId('post-update-publish').click();
  const other = await createMember();
  await expect(page.getByText('Your session has ended')).toBeVisible();
  await press(page, 'OK');
  await press(page, 'Continue with email');
  await fill(page, 'Email', other.email);
  await fill(page, 'Password', other.password);
  await press(page, 'Sign in');
  await page.getByTestId('tab-create').click();
  await page.getByTestId('create-action-post_update').click();
  await expect(page.getByTestId('post-update-text')).toHaveValue('');
  expect(await backend.sql('select from promoter_updates where entity_id = $1', [entityId])).toEqual([]);
  expect(
    await backend.sql('select from pulse_posts where creator_id = any($1)', [[member.id, other.id]]),
  ).toEqual([]);
});
