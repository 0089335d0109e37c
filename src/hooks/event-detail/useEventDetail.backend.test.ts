import { act, renderHook, waitFor } from '@testing-library/react-native';

import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';
import { buildPulseCard } from '@dev/testing/fixtures/pulse';

import { onContentEventPublished } from '@/services/social/contentEvents';
import { submitPulseRsvp } from '@/stores/events/pulseRsvp';
import { setOpenedEventCard } from '@/stores/pulse/pulseCardCache';

import { useEventDetail } from './useEventDetail';

const app = setUpApp();

test('an invalid link still opens the event for a guest who is going, but not for a stranger', async () => {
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

test('a link whose request got no response is not refused, and opens its event after a retry', async () => {
  const host = await app.backend.createMember();
  const eventId = await insertEvent(app.backend, { created_by: host.id, visibility: 'event_only' });
  const { data } = await host.client.rpc('issue_unlisted_event_link', { p_event_id: eventId }).throwOnError();
  await app.signInNewMember();
  for (let lost = 0; lost < 2; lost += 1)
    device.interceptNextRequest('redeem_unlisted', () => Promise.reject(new TypeError('Failed to fetch')));

  const { result } = renderHook(() => useEventDetail({ eventId, inviteToken: data }));
  await waitFor(() => expect(result.current.isUnavailable).toBe(true));
  expect(result.current.hasInvitationFailed).toBe(false);
  await act(async () => result.current.reload());
  await waitFor(() => expect(result.current.event?.title).toBe('Rooftop Salsa'));
});

test('the link of a merged listing opens the remaining listing, but guests still see the listing with their RSVP', async () => {
  const [stands, merged] = await Promise.all([
    insertEvent(app.backend, { title: 'Salsa on the roof' }),
    insertEvent(app.backend),
  ]);
  const guest = await app.signInNewMember();
  await guest.client
    .from('event_rsvps')
    .insert({ event_id: merged, user_id: guest.id, status: 'going' })
    .throwOnError();
  // Each listing was merged into the other by mistake. This must not cause an endless loop.
  await app.backend.sql(
    `update watch_events set duplicate_of_event_id = case id when $1 then $2::uuid else $1 end where id in ($1, $2)`,
    [stands, merged],
  );

  const kept = renderHook(() => useEventDetail({ eventId: merged }));
  await waitFor(() =>
    expect(kept.result.current.event).toMatchObject({ eventId: merged, rsvpIntent: 'going' }),
  );
  kept.unmount();

  await app.signInNewMember();
  const { result } = renderHook(() => useEventDetail({ eventId: merged }));
  await waitFor(() => expect(result.current.event?.eventId).toBe(stands));
});

test('lists are told to reload when the page finds that its event has a new start time', async () => {
  const eventId = await insertEvent(app.backend);
  const [row] = await app.backend.sql<{ starts_at: Date }>(
    'select starts_at from watch_events where id = $1',
    [eventId],
  );
  const changed = jest.fn();
  onContentEventPublished(changed);
  const openFromList = async () => {
    setOpenedEventCard(buildPulseCard(eventId, { startsAt: row?.starts_at.toISOString() }));
    const { result, unmount } = renderHook(() => useEventDetail({ eventId }));
    await waitFor(() => expect(result.current.isLoading).toBe(false));
    unmount();
  };

  await app.signInNewMember();
  await openFromList();
  expect(changed).not.toHaveBeenCalled();
  await app.backend.sql(`update watch_events set starts_at = starts_at + interval '1 day' where id = $1`, [
    eventId,
  ]);
  await openFromList();
  expect(changed).toHaveBeenCalledTimes(1);
});

test('the page of an event reloads when the backend refuses an RSVP', async () => {
  const eventId = await insertEvent(app.backend);
  await app.signInNewMember();
  const { result } = renderHook(() => useEventDetail({ eventId }));
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  const answer = () => act(() => submitPulseRsvp({ eventId, intent: 'going' }));

  await app.backend.sql(`update watch_events set status = 'cancelled' where id = $1`, [eventId]);
  expect(result.current.event?.backendStatus).not.toBe('cancelled');
  expect((await answer()).ok).toBe(false);
  await waitFor(() => expect(result.current.event?.backendStatus).toBe('cancelled'));

  await app.backend.sql(`update watch_events set visibility = 'private' where id = $1`, [eventId]);
  expect((await answer()).ok).toBe(false);
  await waitFor(() => expect(result.current.event).toBeNull());
});
