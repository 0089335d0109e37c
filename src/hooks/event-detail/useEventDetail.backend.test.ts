import { renderHook, waitFor } from '@testing-library/react-native';

import { setUpApp } from '@dev/testing/appBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { useEventDetail } from './useEventDetail';

const app = setUpApp();

test('a link that has ended still opens the event for a guest with a place, and for nobody else', async () => {
  const host = await app.backend.createMember();
  const eventId = await insertEvent(app.backend, { created_by: host.id, visibility: 'private' });
  const openLink = () => renderHook(() => useEventDetail({ eventId, inviteToken: 'a'.repeat(64) }));

  await app.signInNewMember();
  const stranger = openLink();
  await waitFor(() => expect(stranger.result.current.hasInvitationFailed).toBe(true));
  expect(stranger.result.current.event).toBeNull();
  stranger.unmount();

  const guest = await app.signInNewMember();
  await app.backend
    .service()
    .from('event_rsvps')
    .insert({ event_id: eventId, user_id: guest.id, status: 'going' })
    .throwOnError();
  const { result } = openLink();
  await waitFor(() => expect(result.current.event?.title).toBe('Rooftop Salsa'));
  expect(result.current.hasInvitationFailed).toBe(false);
});
