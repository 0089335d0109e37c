import type { Page } from '@playwright/test';

import type { BackendKit, Member } from '@dev/backend/testing/backendKit';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { expectBriefly, expectTabs, expectText, press, switchAccount } from './support/entry';
import { expect, takeBackendDown, test } from './support/journey';
import { livingIn, storeSession, uniqueName } from './support/members';

const cards = (page: Page) => page.getByTestId('curated-list-card');
const listPage = (page: Page, title: string) => page.getByRole('heading', { name: title, exact: true });

async function choose(page: Page, field: 'country' | 'region' | 'city', name: string) {
  await page.getByTestId(`curated-directory-${field}`).click();
  const sheet = page.getByTestId(`curated-directory-${field}-sheet`);
  const search = sheet.getByRole('searchbox').or(sheet.getByRole('textbox'));
  const choice = sheet.getByRole('radio', { name, exact: true });
  await expect(sheet.getByRole('radio').first()).toBeVisible();
  if (await search.count()) await search.first().fill(name);
  await choice.click();
  await expect(sheet).toBeHidden();
}

async function makeCurator(backend: BackendKit, { id }: Member, title: string) {
  const [row] = await backend.sql(
    `with curator as (
       insert into public_entities (entity_type, name, claimed_by_user_id) values ('organization', $2, $1) returning id),
     role as (insert into entity_roles (public_entity_id, role, is_primary) select id, 'curator', true from curator)
     insert into curated_lists (curator_entity_id, title, city_key) select id, $3, 'nyc-new-jersey' from curator
     returning id as list_id, curator_entity_id as entity_id`,
    [id, uniqueName('Curator'), title],
  );
  return { listId: String(row?.list_id), entityId: String(row?.entity_id) };
}

test('guides are found by place, and their shared links open for everybody', async ({
  page,
  member: _,
  openBrowser,
}) => {
  await page.goto('/');
  await page.getByTestId('curated-directory-entry').click();
  await page.getByText('Brooklyn', { exact: true }).first().click();
  await page.getByText('Williamsburg', { exact: true }).click();
  await page.getByTestId('curated-directory-browse-borough').click();
  await expect(cards(page)).toContainText('Brooklyn after work');

  await choose(page, 'country', 'United Kingdom');
  await choose(page, 'city', 'London');
  await expect(cards(page)).toContainText('London, one evening');
  await choose(page, 'country', 'Mexico');
  await choose(page, 'region', 'Jalisco');
  await choose(page, 'city', 'Guadalajara');
  await cards(page).filter({ hasText: 'Guadalajara de noche' }).click();
  await expect(listPage(page, 'Guadalajara de noche')).toBeVisible();

  const guest = await openBrowser();
  await guest.goto(page.url());
  await expect(listPage(guest, 'Guadalajara de noche')).toBeVisible();
  await expect(guest.getByTestId('event-preview-card').first()).toBeVisible();
  await expect(guest.getByTestId('curated-list-edit')).toHaveCount(0);
  await guest.goto('/curated-list/00000000-0000-4000-8000-000000000000');
  await expectText(guest, 'This list is not available.');

  // Viewing another city's guides must not change the home city.
  await page.goto('/');
  await expect(page.getByTestId('home-events-feed')).toContainText('New York');
});

test.describe('in Spanish', () => {
  test.use({ locale: 'es-MX' });

  test('the guide to Mexico City is in the reader’s language, and can be limited to one neighbourhood', async ({
    page,
    createMember,
    backend,
  }) => {
    await storeSession(page, backend, await createMember(livingIn('Mexico City', 'mexico-city')));
    await page.goto('/curated-directory');
    const guide = page.getByTestId('cdmx-visitor-guide');
    await expect(guide).toContainText('Ciudad de México para visitantes');
    await page.getByText('Condesa', { exact: true }).click();
    await expect(guide).toContainText('Parque México');
    await expect(guide).not.toContainText('Bellas Artes');
  });
});

test('home shows a city’s guides in each browsing mode that has some, and says if a mode has none', async ({
  page,
  createMember,
  backend,
}) => {
  await storeSession(page, backend, await createMember(livingIn('London')));
  await page.goto('/');
  const guides = page.getByTestId('curated-discovery');
  await expect(async () => {
    await page.getByTestId('home-events-feed').hover();
    await page.mouse.wheel(0, 4000);
    await expect(guides).toBeVisible({ timeout: 1000 });
  }).toPass({ timeout: 45_000 });

  for (const mode of ['for_you', 'locations', 'oravine_picks']) {
    await page.getByTestId(`curated-mode-${mode}`).click();
    await expect(cards(page)).toContainText('London, one evening');
  }
  await page.getByTestId('curated-mode-community').click();
  await expect(guides).toContainText('No guides of this kind here yet.');
  await page.getByTestId('curated-mode-genres').click();
  await guides.getByRole('radio', { name: 'Community', exact: true }).last().click();
  await cards(page).filter({ hasText: 'London, one evening' }).click();
  await expect(listPage(page, 'London, one evening')).toBeVisible();
});

test('a member becomes a curator, fills a list by search and link, publishes it and withdraws it again', async ({
  page,
  backend,
  member,
  createMember,
  openBrowser,
}) => {
  const name = uniqueName(`Notes ${member.id.slice(0, 4)}`);
  const title = uniqueName('Porch Songs');
  const link = `https://venue.example/${encodeURIComponent(title)}`;
  await insertEvent(backend, { title, starts_at: hoursFromNow(30), source_url: link });

  await page.goto('/curator/create');
  await page.getByTestId('curator-create').click();
  await expectText(page, 'Enter a name for your curator profile.');
  await page.getByTestId('curator-name').fill('city notes');
  await page.getByText('Music', { exact: true }).click();
  await page.getByTestId('curator-create').click();
  await expectText(page, /City Notes/);
  await page.getByTestId('curator-name').fill(name);
  await page.getByTestId('curator-create').click();

  await page.getByRole('button', { name: 'New list' }).click();
  await page.getByTestId('curated-list-title').fill('Weekend picks');
  await page.getByTestId('curated-list-create').click();
  await expect(page.getByTestId('curated-list-editor')).toBeVisible();
  await page.getByTestId('curated-list-publish').click();
  await expectText(page, 'Add an event or a place that people can still go to, then publish.');

  await page.getByRole('tab', { name: 'Links' }).click();
  await page.getByTestId('curated-links').fill(`${link}/?utm_source=mail`);
  await page.getByTestId('curated-links-check').click();
  await page.getByTestId('curated-add-event').click();
  await expect(page.getByTestId('curated-listed-item')).toHaveCount(1);
  await page.getByTestId('curated-place-search').fill('Juniper');
  await page.getByTestId('curated-place-search').press('Enter');
  await page.getByTestId('curated-pick').filter({ hasText: 'Juniper Ballroom' }).click();
  await page.getByTestId('curated-add-place').click();
  await expect(page.getByTestId('curated-listed-item')).toHaveCount(2);

  // The new text must survive an outage.
  const bringBack = await takeBackendDown(page, backend);
  await page.getByTestId('curated-list-title').fill(`${title} picks`);
  await page.getByTestId('curated-list-save').click();
  await expect(page.getByRole('alert').first()).toBeVisible({ timeout: 30_000 });
  await bringBack();
  await page.getByTestId('curated-list-save').click();
  await page.getByTestId('curated-list-publish').click();
  await expectText(page, /Everyone can find this list\./);

  const reader = await createMember();
  const readerPage = await openBrowser(reader);
  const editor = page.url();
  await readerPage.goto('/');
  await expectTabs(readerPage);
  await readerPage.getByTestId('home-search-toggle').click();
  await readerPage.getByTestId('home-search-field').fill(title);
  await readerPage.getByTestId('search-results').getByText(`${title} picks`).click();
  await expect(listPage(readerPage, title)).toBeVisible();
  const open = readerPage.url();
  const { data: notices } = await reader.client
    .from('user_notifications')
    .select('body')
    .neq('type', 'system');
  expect(notices).toEqual([]);
  await readerPage.goto(editor);
  await expect(readerPage.getByTestId('curator-access')).toContainText('Back to home');

  await page.getByTestId('curated-list-publish').click();
  await expect(page.getByTestId('curated-list-publish')).toHaveText('Publish');
  await readerPage.goto(open);
  await expectText(readerPage, 'This list is not available.');
});

test('a curator adds an event by its name, says why to go, and removes it again', async ({
  page,
  backend,
  member,
  openBrowser,
}) => {
  const { listId } = await makeCurator(backend, member, 'After dark');
  const title = uniqueName('Lantern Walk');
  await insertEvent(backend, { title, starts_at: hoursFromNow(30) });

  await page.goto(`/curated-list/${listId}/edit`);
  const search = page.getByTestId('curated-event-search');
  await search.fill(title);
  await search.press('Enter');
  await page.getByTestId('curated-pick').filter({ hasText: title }).click();
  // The event is added, but the app never gets the answer.
  await page.route('**/rest/v1/curated_list_items*', async (route) => {
    if (route.request().method() !== 'POST') return route.fallback();
    await route.fetch();
    return route.abort();
  });
  await page.getByTestId('curated-add-event').click();
  const listed = page.getByTestId('curated-listed-item');
  await expect(listed).toContainText(title);
  await expectText(page, '1 event added');
  await listed.getByTestId('curated-item-write').click();
  await listed.getByTestId('curated-item-note').fill('Bring a lantern of your own');
  await listed.getByTestId('curated-item-save').click();
  await expect(listed.getByTestId('curated-item-note')).toBeHidden();
  await page.getByTestId('curated-list-publish').click();
  await expect(page.getByTestId('curated-list-publish')).toHaveText('Withdraw');

  const reader = await openBrowser();
  await reader.goto(`/curated-list/${listId}`);
  await expect(reader.getByTestId('event-preview-card')).toContainText(title);
  await expectText(reader, 'Bring a lantern of your own');

  await listed.getByTestId('curated-item-remove').click();
  await expect(listed).toHaveCount(0);
  await reader.reload();
  await expect(listPage(reader, 'After dark')).toBeVisible();
  await expect(reader.getByTestId('event-preview-card')).toHaveCount(0);
});

test('the editor removes an item that another device removed, and closes if that device deleted the list', async ({
  page,
  backend,
  member,
}) => {
  const { listId } = await makeCurator(backend, member, 'Two screens');
  const eventId = await insertEvent(backend, {
    title: uniqueName('Split Bill'),
    starts_at: hoursFromNow(30),
  });
  await backend.sql(`insert into curated_list_items (list_id, event_id) values ($1, $2)`, [listId, eventId]);
  await page.goto(`/curated-list/${listId}/edit`);
  await page.getByTestId('curated-item-write').click();
  await page.getByTestId('curated-item-note').fill('Too late');
  await backend.sql('delete from curated_list_items where list_id = $1', [listId]);
  await page.getByTestId('curated-item-save').click();
  await expectText(page, /^That didn’t go through/);
  await press(page, 'OK');
  await expect(page.getByTestId('curated-listed-item')).toHaveCount(0);

  await page.getByTestId('curated-list-title').fill('One screen');
  await backend.sql('delete from curated_lists where id = $1', [listId]);
  await page.getByTestId('curated-list-save').click();
  await expectText(page, 'This list is not available.');
});

test('a link to an unknown event is sent to staff, and the curator can add the event after staff have found it', async ({
  page,
  backend,
  member,
}) => {
  const { listId } = await makeCurator(backend, member, 'From elsewhere');
  const link = `https://venue.example/${listId}`;
  await page.goto(`/curated-list/${listId}/edit`);
  await page.getByRole('tab', { name: 'Links' }).click();
  await page.getByTestId('curated-links').fill(link);
  await page.getByTestId('curated-links-check').click();
  await page.getByTestId('curated-link-submit').click();
  const review = page.getByTestId('curated-link-review');
  await expect(review).toContainText(link);

  const eventId = await insertEvent(backend, { title: 'Found after all', starts_at: hoursFromNow(30) });
  await backend.sql(
    `update curator_event_link_submissions set status = 'matched_existing', resolved_event_id = $2 where list_id = $1`,
    [listId, eventId],
  );
  await page.reload();
  await page.getByRole('tab', { name: 'Links' }).click();
  await review.getByRole('button', { name: link }).click();
  await expect(page.getByTestId('curated-listed-item')).toContainText('Found after all');
});

test('a curator who comes back finds their unsaved text, and nobody else sees it', async ({
  page,
  backend,
  member,
  createMember,
}) => {
  const { listId } = await makeCurator(backend, member, 'Half a thought');
  await page.goto(`/curated-list/${listId}/edit`);
  const title = page.getByTestId('curated-list-title');
  await title.fill('A whole thought');
  await page.getByText('View page').click();
  await expect(listPage(page, 'Half a thought')).toBeVisible();
  await page.goBack();
  await expect(title).toHaveValue('A whole thought');

  await page.goto('/');
  await page.getByTestId('tab-profile').click();
  await page.getByRole('button', { name: 'Profile options' }).click();
  await page.getByText('Become a curator', { exact: true }).click();
  await expect(cards(page)).toContainText('Draft');
  await page.getByTestId('curator-open-insights').click();
  await expect(page.getByTestId('curator-followers')).toContainText('0');

  await page.goto('/');
  await switchAccount(page, await createMember());
  await page.goto(`/curated-list/${listId}/edit`);
  await expect(page.getByTestId('curator-access')).toContainText('Back to home');
});

test('a curator learns that staff hid a list, and can empty and delete it even if the first answer to each change is lost', async ({
  page,
  backend,
  member,
}) => {
  const { listId } = await makeCurator(backend, member, 'Out of sight');
  const eventId = await insertEvent(backend, {
    title: uniqueName('Quiet Hour'),
    starts_at: hoursFromNow(30),
  });
  await backend.sql(`insert into curated_list_items (list_id, event_id) values ($1, $2)`, [listId, eventId]);
  await backend.sql(
    `update curated_lists set published_at = now(), editorial_status = 'rejected' where id = $1`,
    [listId],
  );
  await page.goto(`/curated-list/${listId}`);
  await expectText(page, 'Our team hid this list. Only you can see it.');
  await expect(page.getByRole('button', { name: 'Share' })).toHaveCount(0);
  await page.getByTestId('curated-list-edit').click();
  await expect(page.getByTestId('curated-list-editor')).toContainText('Hidden by our team');

  const lost = new Set<string>();
  await page.route(/\/rest\/v1\/curated_list/, async (route) => {
    const change = `${route.request().method()} ${new URL(route.request().url()).pathname}`;
    if (!/^(?:DELETE|PATCH)/.test(change) || lost.has(change)) return route.fallback();
    lost.add(change);
    await route.fetch();
    return route.abort();
  });
  // The answers get lost, but the reloaded list shows that the changes were made.
  const listed = page.getByTestId('curated-listed-item');
  await listed.getByTestId('curated-item-remove').click();
  await expect(listed).toHaveCount(0);
  await page.getByTestId('curated-list-title').fill('Quiet nights');
  await page.getByTestId('curated-list-save').click();
  await expect(page.getByTestId('curated-list-save')).toHaveCount(0);
  await expect(page.getByText('this may have worked')).toHaveCount(0);

  const remove = async () => {
    await page.getByTestId('curated-list-delete').click();
    await page.getByRole('button', { name: 'Delete', exact: true }).click();
  };
  await remove();
  await expectText(page, 'this may have worked');
  await expectBriefly(page, 'List deleted', remove);
  await expect(page.getByTestId('curator-collections')).toContainText('No lists yet');
  await page.getByRole('button', { name: 'Back', exact: true }).filter({ visible: true }).click();
  await expectTabs(page);
});
