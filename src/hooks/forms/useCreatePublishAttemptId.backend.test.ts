import { renderHook } from '@testing-library/react-native';

import { featureFlags } from '@config/featureFlags';
import type { Member } from '@dev/backend/testing/backendKit';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import type { BackendResult } from '@/core/backend/result';
import { createUuid } from '@/platform/identity/crypto';
import { createCuratedList } from '@/services/curated/curatedListWrites';
import { createMyCuratorOrganization } from '@/services/curated/curatorProfile';
import { publishHostUpdate } from '@/services/event-room/guestHubWrites';
import { reportConversation } from '@/services/messages/conversationSafety';
import { createCrew } from '@/services/messages/crews';
import { offerMeetupCrew } from '@/services/messages/meetupChats';
import { submitUserFeedback } from '@/services/notifications/feedback';
import { requestNewOrganizationEntity } from '@/services/professional/organizationClaims';
import { claimMyPromoterEntity } from '@/services/professional/promoterProfile';

import { useCreatePublishAttemptId } from './useCreatePublishAttemptId';

const app = setUpApp();
const { backend } = app;
let ana: Member;
let eventId: string;
let planId: string;
let curatorEntityId: string;
let conversationId: string;

function idOf(result: BackendResult<string>): string {
  if (!result.ok) throw new Error(result.error.message);
  return result.data;
}

beforeAll(async () => {
  jest.replaceProperty(featureFlags, 'enableCrewMessaging', true);
  ana = await app.signInNewMember();
  eventId = await insertEvent(backend, { created_by: ana.id });
  planId = createUuid();
  const plan = { id: planId, event_id: eventId, user_id: ana.id, plan_type: 'other', title: 'Tacos' };
  await backend.service().from('event_room_plans').insert(plan).throwOnError();
  await backend.sql(`insert into pilot_entitlements values ($1, 'promoter_organizer_beta')`, [ana.id]);
  conversationId = idOf(await createCrew('Early birds'));
  curatorEntityId = idOf(
    await createMyCuratorOrganization({ name: 'Night Notes', cityName: 'Austin', topics: ['music'] }),
  );
});

type Creation = {
  request: string;
  create: (id: string, words: string) => Promise<BackendResult<unknown>>;
  stored: string;
};

const creations: Record<string, Creation> = {
  'a crew': {
    request: 'rpc/create_crew',
    create: (id, words) => createCrew(words, id),
    stored: "select group_name as words from dm_conversations where group_name like 'Owls%'",
  },
  'a crew out of a meetup': {
    request: 'rpc/offer_meetup_crew',
    create: (id) => offerMeetupCrew(planId, 'Taco crew', id),
    stored: "select 'Owls by night' as words from dm_conversations where group_name = 'Taco crew'",
  },
  'a guide': {
    request: 'curated_lists',
    create: (id, title) => createCuratedList({ id, curatorEntityId, title, cityKey: 'austin' }),
    stored: 'select title as words from curated_lists',
  },
  'a curator’s profile': {
    request: 'rpc/create_my_curator_organization',
    create: (id, name) => createMyCuratorOrganization({ id, name, cityName: 'Austin', topics: ['music'] }),
    stored: `
      select name as words from public_entities join entity_aliases on entity_id = id
      where entity_type = 'organization' and slug = 'owls-by-night'`,
  },
  'a promoter’s profile': {
    request: 'rpc/claim_my_promoter_entity',
    create: (_, displayName) => claimMyPromoterEntity({ displayName }),
    stored: "select name as words from public_entities where entity_type = 'promoter'",
  },
  'an organization': {
    request: 'rpc/request_new_organization_entity',
    create: (id, name) => requestNewOrganizationEntity({ id, name: `${name} Ltd` }),
    stored: "select replace(proposed_name, ' Ltd', '') as words from entity_claims",
  },
  'a host’s update': {
    request: 'content_comments',
    create: (id, words) => publishHostUpdate(eventId, words, id),
    stored: 'select body as words from content_comments',
  },
  feedback: {
    request: 'rpc/submit_user_feedback',
    create: (id, words) => submitUserFeedback(words, id),
    stored: 'select feedback_text as words from user_feedback',
  },
  'a report': {
    request: 'dm_reports',
    create: () => reportConversation(conversationId, 'spam'),
    stored: "select 'Owls by night' as words from dm_reports",
  },
};

test.each(Object.entries(creations))(
  '%s that is sent again after a lost response is stored once, with the latest text',
  async (_, { request, create, stored }) => {
    const { result } = renderHook(() => useCreatePublishAttemptId());
    const send = (words: string) => create(result.current.peekOrCreate(), words);
    // The app repeats a request once by itself.
    device.loseReplies(request, 2);
    expect(await send('Owls')).toMatchObject({ error: { code: 'NETWORK_ERROR' } });
    for (let time = 0; time < 2; time += 1) expect(await send('Owls by night')).toMatchObject({ ok: true });
    expect(await backend.sql(stored)).toEqual([{ words: 'Owls by night' }]);
  },
);

test('a repeated request doesn’t rename a profile or a crew that has been used since', async () => {
  const profile = { cityName: 'Austin', topics: ['music' as const] };
  await createMyCuratorOrganization({ ...profile, id: curatorEntityId, name: 'Somebody else' });
  expect(await backend.sql('select name from public_entities where id = $1', [curatorEntityId])).toEqual([
    { name: 'Night Notes' },
  ]);

  await claimMyPromoterEntity({ displayName: 'Owls by night' });
  await backend.sql(`
    insert into private.ticketing_connections (public_entity_id, partner_organizer_id)
    select id, 'owls' from public_entities where entity_type = 'promoter'`);
  await claimMyPromoterEntity({ displayName: 'Somebody else' });
  expect(
    await backend.sql(
      'select name from private.ticketing_connections join public_entities e on e.id = public_entity_id',
    ),
  ).toEqual([{ name: 'Owls by night' }]);

  const ben = await backend.createMember();
  await backend.sql(
    'insert into private.crew_invites (conversation_id, invitee_id, invited_by) values ($1, $2, $3)',
    [conversationId, ben.id, ana.id],
  );
  await createCrew('Late birds', conversationId);
  expect(
    await backend.sql('select group_name from dm_conversations where id = $1', [conversationId]),
  ).toEqual([{ group_name: 'Early birds' }]);
});
