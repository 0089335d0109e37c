import type { Member } from '@dev/backend/testing/backendKit';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

const backend = setUpTestBackend();

async function makeOrganization({ client }: Member, p_name: string) {
  const profile = { p_name, p_city_name: 'Austin', p_categories: ['music'] };
  const { data, error } = await client.rpc('create_my_curator_organization', profile);
  return error?.message ?? data;
}

async function becomePromoter({ id, client }: Member, p_display_name: string) {
  await backend.sql(
    `insert into pilot_entitlements values ($1, 'promoter_organizer_beta') on conflict do nothing`,
    [id],
  );
  const { data, error } = await client.rpc('claim_my_promoter_entity', { p_display_name });
  return error?.message ?? data;
}

async function hostAs(member: Member, p_entity_id: string) {
  const p_event_id = await insertEvent(backend, { created_by: member.id });
  await member.client.rpc('link_my_event_to_entity', { p_event_id, p_entity_id }).throwOnError();
  return p_event_id;
}

const organizerOf = async (event: string) =>
  (await backend.sql('select organizer_name from watch_events where id = $1', [event]))[0]?.organizer_name;

test("members can't use the name of a known organizer, in any spelling", async () => {
  const member = await backend.createMember();
  await backend.sql(`insert into organizers (name) values ('Night Owls'), ('Old Fado')`);
  await backend.sql(`update public_entities set name = 'New Fado' where name = 'Old Fado'`);
  await insertEvent(backend, { organizer_name: 'Taco Tuesdays' });
  const lookAlikes = [
    'Night Owls',
    'night-owls',
    ' NIGHTOWLS! ',
    'Nïght Öwls',
    'Night\u200b Owls',
    'Nіght Оwls',
    'Ｎight Owls',
    '🅽ight Owls™',
    'Night\u3164\u034f0wIs',
  ];
  for (const name of [...lookAlikes, 'Old Fado', 'Taco Tuesdays']) {
    const answers = [await makeOrganization(member, name), await becomePromoter(member, name)];
    expect([name, ...answers]).toEqual([name, 'name_already_taken', 'name_already_taken']);
  }
  await insertEvent(backend, { organizer_name: '???' });
  for (const name of ['Night Owls of Reno', '!!!'])
    expect(await makeOrganization(member, name)).not.toBe('name_already_taken');
});

test('an event stops naming its promoter when an organizer takes the same name, and names them again after that organizer is suspended', async () => {
  const [ana, namesake] = await Promise.all([backend.createMember(), backend.createMember()]);
  const event = await hostAs(ana, (await becomePromoter(ana, 'Ana Ruiz')) ?? '');
  const later = await hostAs(namesake, (await becomePromoter(namesake, 'Ana Ruiz')) ?? '');
  expect([await organizerOf(event), await organizerOf(later)]).toEqual(['Ana Ruiz', null]);

  const [known] = await backend.sql(`insert into organizers (name) values ('Ana Ruíz') returning id`);
  expect(await organizerOf(event)).toBeNull();
  await backend.sql(`update organizers set submission_status = 'suspended' where id = $1`, [known?.id]);
  expect(await organizerOf(event)).toBe('Ana Ruiz');
});

test('if staff remove a profile, its name disappears from all of its events', async () => {
  const member = await backend.createMember();
  const profile = (await makeOrganization(member, 'Spam Nights')) ?? '';
  await backend.sql(
    `with event as (
       insert into watch_events (created_by, title, starts_at, city_key)
       select $1, 'Weekly', now() + i * interval '1 day', 'austin' from generate_series(1, 230) i returning id)
     insert into event_entities (event_id, public_entity_id, role) select id, $2, 'organizer' from event`,
    [member.id, profile],
  );
  const count = async () =>
    (await backend.sql(`select from watch_events where organizer_name = 'Spam Nights'`)).length;
  expect(await count()).toBe(230);
  await backend.sql(`update public_entities set status = 'removed' where id = $1`, [profile]);
  expect(await count()).toBe(130);
  await backend.runJob('continue-work');
  expect(await count()).toBe(0);
});
