/*
 * Runs the notification actions against a test backend, with only the router, the screen's focus
 * and the alerts mocked. The tests cover answers that come twice, fail or get lost, and a chat
 * that is ready only after the member has left. Results are read from the alerts, from the
 * navigation calls and from the stored replies.
 */
import { randomUUID } from 'node:crypto';

import { act, renderHook } from '@testing-library/react-native';

import { setUpApp } from '@dev/testing/appBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';
import { notification } from '@dev/testing/fixtures/notifications';

import { mapPendingEventInviteToNotification } from '@/domain/notifications/pendingInvites';
import { showAppAlert } from '@/platform/feedback/alerts';

import { useNotificationActions } from './useNotificationActions';

/**
 * Jest lets a mock factory use outer variables only if their names start with `mock`.
 */
const mockNavigate = jest.fn();
const mockIsFocused = jest.fn(() => true);
jest.mock('expo-router', () => ({
  useRouter: () => ({ navigate: mockNavigate }),
  useNavigation: () => ({ isFocused: mockIsFocused }),
}));
jest.mock('@/platform/feedback/alerts', () => ({ showAppAlert: jest.fn() }));

const app = setUpApp();

const GOING = { id: 'invite-going', label: 'Going', kind: 'primary', requiresAuth: true } as const;

/**
 * With the default random ids, the item refers to an invitation that the backend doesn't have.
 */
const inviteItem = (id: string = randomUUID(), eventId: string = randomUUID()) =>
  mapPendingEventInviteToNotification({
    id,
    eventId,
    inviterId: randomUUID(),
    eventTitle: 'Rooftop Salsa',
    createdAt: new Date().toISOString(),
  });

test('a quick second tap does not accept the next invitation, which has moved up', async () => {
  const host = await app.backend.createMember();
  const member = await app.signInNewMember();
  // Sends a real invitation from the host. The call returns its id, which the item needs in order
  // to be answered.
  const invite = async () => {
    const eventId = await insertEvent(app.backend, { created_by: host.id });
    const { data } = await host.client
      .rpc('send_event_invite', { p_event_id: eventId, p_invitee_id: member.id })
      .throwOnError();
    return inviteItem(data, eventId);
  };
  const [first, next] = [await invite(), await invite()];
  const { result } = renderHook(() => useNotificationActions(jest.fn()));

  // Both calls start before either has finished, as with two quick taps. The second must be turned
  // away, not queued, or it would accept the next invitation as well.
  await act(() => Promise.all([result.current.act(first, GOING), result.current.act(next, GOING)]));
  expect(showAppAlert).toHaveBeenLastCalledWith('Going', 'Rooftop Salsa');
  // Asks the backend too, because the alert alone wouldn't show that a second reply was stored.
  const { data } = await member.client.from('event_rsvps').select('event_id').throwOnError();
  expect(data).toEqual([{ event_id: first.entity?.id }]);
});

test('a member who accepts a deleted invitation learns that it is gone, and a lost response is not shown as a failure', async () => {
  await app.signInNewMember();
  const item = inviteItem();
  const { result } = renderHook(() => useNotificationActions(jest.fn()));
  const accept = () => act(() => result.current.act(item, GOING));

  // The backend answers here and refuses, so the alert can state the reason.
  await accept();
  expect(showAppAlert).toHaveBeenLastCalledWith(
    'That didn’t go through',
    'This invitation is no longer available.',
  );

  // Now no answer comes at all. The request may still have arrived, so the alert must not claim
  // that it failed.
  app.goOffline();
  await accept();
  expect(showAppAlert).toHaveBeenLastCalledWith(
    'Not confirmed',
    'We didn’t hear back, so this may have worked. Check your connection, and try again if it didn’t.',
  );
});

test('a chat that opens late does not move a member who has opened another screen', async () => {
  const sender = await app.backend.createMember();
  // Open to everyone, because the member who opens the chat is a stranger to the sender.
  const profile = { id: sender.id, display_name: 'Ben', direct_message_audience: 'everyone' };
  await app.backend.service().from('profiles').upsert(profile).throwOnError();
  await app.signInNewMember();
  // Names a user, not a conversation, so the chat has to be fetched or created before it can open.
  const message = notification({ type: 'dm_message', entity: { type: 'user', id: sender.id } });
  const { result } = renderHook(() => useNotificationActions(jest.fn()));
  const open = () => act(() => result.current.open(message));

  // The screen is already out of focus when the conversation arrives, so opening must end without
  // navigating.
  mockIsFocused.mockReturnValue(false);
  await open();
  expect(mockNavigate).not.toHaveBeenCalled();
  // The same item does navigate once the screen has focus, which shows that focus alone made the
  // difference above.
  mockIsFocused.mockReturnValue(true);
  await open();
  expect(mockNavigate).toHaveBeenCalledTimes(1);
});
