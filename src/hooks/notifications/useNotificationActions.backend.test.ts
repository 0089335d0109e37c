import { randomUUID } from 'node:crypto';

import { renderHook } from '@testing-library/react-native';

import { setUpApp } from '@dev/testing/appBackend';

import { mapPendingEventInviteToNotification } from '@/domain/notifications/pendingInvites';
import { showAppAlert } from '@/platform/feedback/alerts';

import { useNotificationActions } from './useNotificationActions';

jest.mock('expo-router', () => ({ useRouter: () => ({ push: jest.fn() }) }));
jest.mock('@/platform/feedback/alerts', () => ({ showAppAlert: jest.fn() }));

const app = setUpApp();

test('accepting an invitation that is gone says so, and offline asks to try again', async () => {
  await app.signInNewMember();
  const item = mapPendingEventInviteToNotification({
    id: randomUUID(),
    eventId: randomUUID(),
    inviterId: randomUUID(),
    eventTitle: 'Rooftop Salsa',
    createdAt: new Date().toISOString(),
  });
  const { result } = renderHook(() => useNotificationActions(jest.fn()));
  const accept = () =>
    result.current.act(item, { id: 'invite-going', label: 'Going', kind: 'primary', requiresAuth: true });

  await accept();
  expect(showAppAlert).toHaveBeenLastCalledWith(
    'That didn’t go through',
    'This invitation is no longer available.',
  );

  app.goOffline();
  await accept();
  expect(showAppAlert).toHaveBeenLastCalledWith(
    'That didn’t go through',
    '“Going” couldn’t be completed. Try again.',
  );
});
