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
import { reportConversation } from '@/services/messages/conversationSafety';
import { createCrew } from '@/services/messages/crews';
import { offerMeetupCrew } from '@/services/messages/meetupChats';
import { submitUserFeedback } from '@/services/notifications/feedback';
import { requestNewOrganizationEntity } from '@/services/professional/organizationClaims';

import { useCreatePublishAttemptId } from './useCreatePublishAttemptId';

const app = setUpApp();
const { backend } = app;
let ana: Member;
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
  const eventId = await insertEvent(backend);
  planId = createUuid();
  const plan = { id: planId, event_id: eventId, user_id: ana.id, plan_type: 'other', title: 'Tacos' };
  await backend.service().from('event_room_plans').insert(plan).throwOnError();
  conversationId = idOf(await createCrew('Early birds'));
  curatorEntityId = idOf(
    await createMyCuratorOrganization({ name: 'Night Notes', cityName: 'Austin', topics: ['music'] }),
  );
});

type Creation = {
  request: string;
  create: (id: string) => Promise<BackendResult<unknown>>;
  /** Where it is stored. */
  rows: string;
};

const creations: Record<string, Creation> = {
  'a crew': {
    request: 'rpc/create_crew',
    create: (id) => createCrew('Night owls', id),
    rows: "dm_conversations where group_name = 'Night owls'",
  },
  'a crew out of a meetup': {
    request: 'rpc/offer_meetup_crew',
    create: (id) => offerMeetupCrew(planId, 'Taco crew', id),
    rows: "dm_conversations where group_name = 'Taco crew'",
  },
  'a guide': {
    request: 'curated_lists',
    create: (id) => createCuratedList({ id, curatorEntityId, title: 'Late sets', cityKey: 'austin' }),
    rows: "curated_lists where title = 'Late sets'",
  },
  'a curator’s profile': {
    request: 'rpc/create_my_curator_organization',
    create: (id) =>
      createMyCuratorOrganization({ id, name: 'Day Notes', cityName: 'Austin', topics: ['music'] }),
    rows: "public_entities where name = 'Day Notes'",
  },
  'an organization': {
    request: 'rpc/request_new_organization_entity',
    create: (id) => requestNewOrganizationEntity({ id, name: 'Low Tide' }),
    rows: "entity_claims join public_entities e on e.id = public_entity_id where name = 'Low Tide'",
  },
  feedback: {
    request: 'rpc/submit_user_feedback',
    create: (id) => submitUserFeedback('Nice map', id),
    rows: 'user_feedback',
  },
  'a report': {
    request: 'dm_reports',
    create: () => reportConversation(conversationId, 'spam'),
    rows: 'dm_reports',
  },
};

test.each(Object.entries(creations))(
  '%s is there once when it is sent again after a lost answer',
  async (_, { request, create, rows }) => {
    const { result } = renderHook(() => useCreatePublishAttemptId());
    const send = () => create(result.current.peekOrCreate());
    device.loseReplies(request, 1);
    expect(await send()).toMatchObject({ error: { code: 'NETWORK_ERROR' } });
    expect(await send()).toMatchObject({ ok: true });
    expect(await backend.sql(`select from ${rows}`)).toHaveLength(1);
  },
);
