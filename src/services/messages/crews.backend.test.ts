import { randomUUID } from 'node:crypto';

import { featureFlags } from '@config/featureFlags';
import { setUpApp } from '@dev/testing/appBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { EVENT_ROOM_PLAN_TYPES } from '@/domain/event-room/roomPlan';
import { createEventRoomPlan } from '@/services/event-room/roomPlans';

import * as crews from './crews';
import * as meetups from './meetupChats';
import { sendMessage } from './sendMessage';

const app = setUpApp();

beforeEach(() => void jest.replaceProperty(featureFlags, 'enableCrewMessaging', true));
afterEach(() => jest.restoreAllMocks());

test('a build without crews refuses requests for them, but reports invalid input first', async () => {
  jest.replaceProperty(featureFlags, 'enableCrewMessaging', false);
  expect(await crews.listPendingCrewInvites()).toMatchObject({ error: { message: 'crew_feature_disabled' } });
  expect(await crews.createCrew(' ab ')).toMatchObject({ error: { message: 'invalid_crew_input' } });
});

test('a member who accepts an invitation joins the crew, and an invitation cannot be answered twice', async () => {
  const invitee = await app.backend.createMember();
  await app.backend
    .service()
    .from('profiles')
    .upsert({ id: invitee.id, direct_message_audience: 'everyone' })
    .throwOnError();
  await app.signInNewMember();
  expect(await crews.createCrew('kys')).toMatchObject({ error: { message: 'blocked_by_policy' } });
  const crew = await crews.createCrew(' Night owls ');
  if (!crew.ok) throw new Error(crew.error.message);
  const invite = await crews.inviteCrewMember(crew.data, invitee.id);

  await app.signIn(invitee);
  const invites = await crews.listPendingCrewInvites();
  expect(invites).toMatchObject({ data: [{ crewName: 'Night owls', inviterName: null }] });
  const inviteId = invite.ok ? invite.data : '';
  expect(await crews.respondCrewInvite(inviteId, true)).toMatchObject({ data: crew.data });
  expect(await crews.respondCrewInvite(inviteId, true)).toMatchObject({ error: { code: 'RLS_DENIED' } });
  expect(await crews.setGroupMuted(crew.data, true)).toMatchObject({ ok: true });
  expect(await crews.fetchCrew(crew.data)).toMatchObject({
    data: {
      name: 'Night owls',
      isMuted: true,
      members: [{ isAdmin: true }, { userId: invitee.id, isAdmin: false }],
    },
  });
  // A build without crews still shows their chats, so members must be able to leave.
  jest.replaceProperty(featureFlags, 'enableCrewMessaging', false);
  expect(await crews.manageCrewMember(crew.data, invitee.id, 'remove')).toMatchObject({ data: true });
  // Another device of the member may still show the chat.
  expect(await crews.manageCrewMember(crew.data, invitee.id, 'remove')).toMatchObject({ data: false });
});

test('a guest can find a plan’s chat after their request to join is approved, and a chat whose plan was deleted isn’t a crew', async () => {
  const author = await app.signInNewMember();
  const planId = randomUUID();
  const eventId = await insertEvent(app.backend);
  await app.backend
    .service()
    .from('event_room_plans')
    .insert({ id: planId, event_id: eventId, user_id: author.id, plan_type: 'other', title: 'Tacos' })
    .throwOnError();

  const guest = await app.signInNewMember();
  expect(await meetups.getMyMeetupJoinStatus(planId)).toMatchObject({ ok: true, data: null });
  await meetups.requestMeetupJoin(planId);
  expect(await meetups.getMyMeetupJoinStatus(planId)).toMatchObject({ data: 'pending' });

  await app.signIn(author);
  expect(await meetups.listMeetupJoinRequests(planId)).toMatchObject({ data: [{ requesterId: guest.id }] });
  expect(await meetups.findMeetupChat(planId)).toMatchObject({ ok: true, data: null });
  const chat = await meetups.openMeetupChat(planId);
  await meetups.decideMeetupJoin(planId, guest.id, true);

  await app.signIn(guest);
  expect(await meetups.findMeetupChat(planId)).toMatchObject({ data: chat.ok && chat.data });
  await meetups.leaveMeetupChat(planId);
  expect(await meetups.findMeetupChat(planId)).toMatchObject({ ok: true, data: null });

  await app.signIn(author);
  await app.backend.sql('delete from event_room_plans where id = $1', [planId]);
  const chatId = chat.ok ? chat.data : '';
  expect(await crews.fetchCrew(chatId)).toMatchObject({ data: { isCrew: false, planId: null } });

  // The author's device may not know yet that the plan was deleted.
  expect(await meetups.leaveGroup(chatId, { planId, userId: author.id })).toMatchObject({ data: true });
  expect(await crews.fetchCrew(chatId)).toMatchObject({ error: { code: 'NOT_FOUND' } });
});

test('a message notification uses a group’s chosen name, but not a default name', async () => {
  const guest = await app.backend.createMember();
  await app.backend.service().from('profiles').upsert({ id: guest.id }).throwOnError();
  await app.signInNewMember();
  const eventId = await insertEvent(app.backend);
  const writeToChat = async (plan: { planType: (typeof EVENT_ROOM_PLAN_TYPES)[number]; title?: string }) => {
    const created = await createEventRoomPlan({ eventId, ...plan });
    const planId = created.ok ? created.data.id : '';
    await guest.client.rpc('request_meetup_join', { p_plan_id: planId }).throwOnError();
    await meetups.decideMeetupJoin(planId, guest.id, true);
    const chat = await meetups.openMeetupChat(planId);
    expect(await sendMessage(chat.ok ? chat.data : '', 'Where?')).toMatchObject({ ok: true });
  };
  for (const planType of EVENT_ROOM_PLAN_TYPES) await writeToChat({ planType });
  await writeToChat({ planType: 'other', title: 'Tacos first' });

  const told = await app.backend.sql(
    `select metadata #>> '{i18n_params,target}' as group, count(*)::integer from user_notifications
     where user_id = $1 and metadata ->> 'notification_key' like 'dm_message:%' group by 1 order by 1`,
    [guest.id],
  );
  expect(told).toEqual([
    { group: 'Tacos first', count: 1 },
    { group: null, count: EVENT_ROOM_PLAN_TYPES.length },
  ]);
});
