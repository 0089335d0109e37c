import type { Page } from '@playwright/test';

import type { BackendKit, Member } from '@dev/backend/testing/backendKit';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { fill, leaveAndReturn, press } from './support/entry';
import { expect, test } from './support/journey';
import { type MemberTraits, uniqueName } from './support/members';
import { inDays, tripToMiami } from './support/trips';

const PASSPORT = {
  interest_cluster_ids: ['int-music', 'int-sport-football_soccer'],
  interest_clusters: ['Music', 'Football'],
  followed_tribes: ['tribe-jazz-cats'],
  world_cup_teams: ['BR'],
};

interface Form {
  traits?: MemberTraits;
  /** The form's path, or a function that first prepares data for the form and then returns the path. */
  open: string | ((backend: BackendKit, member: Member) => Promise<string>);
  /** The table whose reads fail at first and are slow afterwards. */
  reads: string;
  isShown: (page: Page) => ReturnType<Page['getByTestId']>;
  /** `first` and `other` save different changes. The first browser has opened the form before the other one saves. */
  first: (page: Page) => Promise<unknown>;
  other: (page: Page) => Promise<unknown>;
  stored: string;
  expected: object;
}

const save = (page: Page, testId: string) => page.getByTestId(testId).click();

async function addTeam(page: Page, name: string) {
  await page.getByTestId('sports-matchday-teams').click();
  await page.getByRole('textbox', { name: 'Search teams' }).first().fill(name);
  await page.getByRole('checkbox', { name: new RegExp(name) }).click();
  await save(page, 'sports-matchday-save');
}

const FORMS: Record<string, Form> = {
  'the profile': {
    open: '/modal/edit-fan-passport',
    reads: 'fan_passports',
    isShown: (page) => page.getByTestId('edit-passport-save'),
    async first(page) {
      await page.getByRole('tab', { name: 'About' }).click();
      await fill(page, 'Bio (optional)', 'Here for the horns.');
      await save(page, 'edit-passport-save');
    },
    async other(page) {
      await fill(page, 'Display name', 'Robin Nova');
      await page.getByRole('tab', { name: 'Scene' }).click();
      await page.getByRole('checkbox', { name: 'Jazz Cats' }).first().click();
      await save(page, 'edit-passport-save');
    },
    stored: `select display_name, bio, followed_tribes, interest_cluster_ids
      from profiles join fan_passports on user_id = id where id = $1`,
    expected: {
      display_name: 'Robin Nova',
      bio: 'Here for the horns.',
      followed_tribes: [],
      interest_cluster_ids: PASSPORT.interest_cluster_ids,
    },
  },
  'the settings and the profile': {
    open: '/settings',
    reads: 'fan_passports',
    isShown: (page) => page.getByTestId('profile-settings-mix-it-up-row'),
    first: (page) => save(page, 'profile-settings-mix-it-up-row'),
    async other(page) {
      await page.goto('/modal/edit-fan-passport?section=scene');
      await page.getByRole('checkbox', { name: 'Jazz Cats' }).first().click();
      await save(page, 'edit-passport-save');
    },
    stored:
      'select up_for_random, followed_tribes, interest_cluster_ids from fan_passports where user_id = $1',
    expected: {
      up_for_random: true,
      followed_tribes: [],
      interest_cluster_ids: PASSPORT.interest_cluster_ids,
    },
  },
  'sports and teams': {
    open: '/sports-matchday',
    reads: 'fan_passports',
    isShown: (page) => page.getByTestId('sports-matchday-save'),
    async first(page) {
      await page.getByRole('checkbox', { name: /Tennis/ }).click();
      await save(page, 'sports-matchday-save');
    },
    other: (page) => addTeam(page, 'Argentina'),
    stored: `select interest_cluster_ids, world_cup_teams[1:2] as teams, followed_tribes from fan_passports where user_id = $1`,
    expected: {
      interest_cluster_ids: [...PASSPORT.interest_cluster_ids, 'int-sport-tennis'],
      teams: ['BR', 'AR'],
      followed_tribes: PASSPORT.followed_tribes,
    },
  },
  'the notification switches': {
    open: '/notifications?settings=1',
    reads: 'user_notification_preferences',
    isShown: (page) => page.getByTestId('notification-setting-dmMessages'),
    first: (page) => save(page, 'notification-setting-dmMessages'),
    other: (page) => save(page, 'notification-setting-followers'),
    stored: `select messages_enabled, followers_enabled, app_updates_enabled
      from user_notification_preferences where user_id = $1`,
    expected: { messages_enabled: false, followers_enabled: false, app_updates_enabled: true },
  },
  'a trip': {
    traits: tripToMiami(2, 5),
    open: '/travel-mode',
    reads: 'fan_passports',
    isShown: (page) => page.getByRole('button', { name: 'Edit trip' }),
    async first(page) {
      await press(page, 'Edit trip');
      await page.getByTestId('travel-endDate').click();
      const picker = page.getByTestId('travel-date-picker');
      await picker.locator('input').fill(inDays(9));
      await picker.getByRole('button', { name: 'Done' }).click();
      await save(page, 'travel-save');
    },
    async other(page) {
      await press(page, 'Edit trip');
      await page.getByTestId('travel-city').fill('bos');
      await page.getByTestId('travel-option-boston').click();
      await save(page, 'travel-save');
    },
    stored: `select travel_city_key, travel_until::text from fan_passports where user_id = $1`,
    expected: { travel_city_key: 'boston', travel_until: inDays(9) },
  },
  'a public profile': {
    async open(backend, { id }) {
      const [artist] = await backend.sql(
        `insert into public_entities (entity_type, name, claimed_by_user_id) values ('artist', $2, $1) returning id`,
        [id, uniqueName('Artist')],
      );
      return `/entity/artist/${String(artist?.id)}/edit`;
    },
    reads: 'public_entities',
    isShown: (page) => page.getByTestId('entity-edit-save'),
    async first(page) {
      await page.getByRole('checkbox', { name: 'Venues' }).click();
      await fill(page, 'Preferred cities', 'Austin');
      await save(page, 'entity-edit-save');
    },
    async other(page) {
      await page.getByRole('checkbox', { name: 'Promoters' }).click();
      await fill(page, 'Preferred cities', 'Dallas, Memphis');
      await save(page, 'entity-edit-save');
    },
    stored: 'select looking_for, opportunity_cities from public_entities where claimed_by_user_id = $1',
    expected: { looking_for: ['promoter', 'venue'], opportunity_cities: ['Dallas', 'Memphis', 'Austin'] },
  },
  'a curated list': {
    async open(backend, { id }) {
      const [list] = await backend.sql(
        `with curator as (
           insert into public_entities (entity_type, name, claimed_by_user_id) values ('organization', $2, $1) returning id),
         role as (insert into entity_roles (public_entity_id, role, is_primary) select id, 'curator', true from curator)
         insert into curated_lists (curator_entity_id, title, description, city_key)
         select id, 'Old title', 'Old text', 'nyc-new-jersey' from curator returning id`,
        [id, uniqueName('Curator')],
      );
      return `/curated-list/${String(list?.id)}/edit`;
    },
    reads: 'curated_list_venue_items',
    isShown: (page) => page.getByTestId('curated-list-title'),
    async first(page) {
      await page.getByTestId('curated-list-title').fill('New title');
      await save(page, 'curated-list-save');
    },
    async other(page) {
      await fill(page, 'Description', 'New text');
      await save(page, 'curated-list-save');
    },
    stored: `select title, description, city_key from curated_lists
      join public_entities on public_entities.id = curator_entity_id where claimed_by_user_id = $1`,
    expected: { title: 'New title', description: 'New text', city_key: 'nyc-new-jersey' },
  },
};

/** How a member looks at the first browser again after making changes in the other one. */
const LOOKS: Record<string, (page: Page, meanwhile: () => Promise<void>) => Promise<unknown>> = {
  'after a return to the app': leaveAndReturn,
  async 'when another screen opens, if the app stayed visible'(page, meanwhile) {
    await meanwhile();
    await page.clock.fastForward(61_000);
    await page.getByTestId('event-open-room').click();
    await expect(page).toHaveURL(/comments/);
    await page.goBack();
  },
};

for (const [when, look] of Object.entries(LOOKS)) {
  test(`a save, a like, a repost and a follow in one browser show in the other ${when}`, async ({
    page,
    member,
    backend,
    createMember,
  }) => {
    const host = await createMember();
    const id = await insertEvent(backend, { created_by: host.id });
    const marks = ['event-save', 'event-like', 'event-repost'].map((testId) => page.getByTestId(testId));
    const follow = page.getByTestId('follow-button');
    await page.clock.install();
    await page.goto(`/event/${id}`);
    for (const mark of marks) await expect(mark).toHaveAttribute('aria-pressed', 'false');
    await expect(follow).toHaveText('Follow');

    await look(page, async () => {
      await backend.sql('insert into event_saves (event_id, user_id) values ($2, $1)', [member.id, id]);
      for (const columns of [
        'content_likes (content_type, content_id',
        'content_reposts (original_content_type, original_content_id',
      ])
        await backend.sql(`insert into ${columns}, user_id) values ('event', $2, $1)`, [member.id, id]);
      await backend.sql(
        `insert into user_follows (user_id, subject_type, subject_key, display_name) values ($1, 'user', $2, 'Host')`,
        [member.id, host.id],
      );
    });
    for (const mark of marks) await expect(mark).toHaveAttribute('aria-pressed', 'true');
    await expect(follow).toHaveText('Following');
  });
}

test('the list of blocked people follows another device after a return to the app', async ({
  page,
  member,
  createMember,
}) => {
  const name = uniqueName('Xena');
  const { id } = await createMember({ profile: { display_name: name } });
  await page.goto('/blocked-users');
  await expect(page.getByText('Nobody is blocked')).toBeVisible();

  await leaveAndReturn(page, async () => {
    await member.client.from('user_blocks').insert({ blocker_id: member.id, blocked_id: id }).throwOnError();
  });
  await expect(page.getByText(name)).toBeVisible();
});

for (const [name, form] of Object.entries(FORMS)) {
  test(`if two browsers change ${name} at the same time, both changes are kept`, async ({
    backend,
    createMember,
    openBrowser,
  }) => {
    const member = await createMember({ passport: { ...PASSPORT, ...form.traits?.passport } });
    const path = typeof form.open === 'string' ? form.open : await form.open(backend, member);
    const [first, other] = [await openBrowser(member), await openBrowser(member)];

    let isOut = true;
    await first.route(`**/rest/v1/${form.reads}?*`, async (route) => {
      if (route.request().method() !== 'GET') return route.fallback();
      if (isOut) return route.fulfill({ status: 500, json: { message: 'internal error' } });
      await new Promise((resolve) => setTimeout(resolve, 1500));
      return route.fallback();
    });
    await first.goto(path);
    const retry = first.getByRole('button', { name: 'Try again' }).filter({ visible: true }).first();
    await expect(retry).toBeVisible();
    await expect(form.isShown(first)).toHaveCount(0);
    isOut = false;
    // The app may already have retried by itself.
    await retry.click({ timeout: 5000 }).catch(() => undefined);
    await expect(form.isShown(first)).toBeVisible();

    await other.goto(path);
    const before = await backend.sql(form.stored, [member.id]);
    await form.other(other);
    const read = () => backend.sql(form.stored, [member.id]);
    await expect.poll(read).not.toEqual(before);
    await form.first(first);
    await expect.poll(read).toEqual([form.expected]);
  });
}
