import { act, renderHook, waitFor } from '@testing-library/react-native';

import type { Member } from '@dev/backend/testing/backendKit';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import type { TablesInsert } from '@/core/backend/database.generated';
import { DEFAULT_LIVE_SESSION_TITLE } from '@/domain/live/host/goLiveEntry';
import {
  isPromotableContentCacheFresh,
  writePromotableContentCache,
} from '@/services/create/promotableContent';
import { endPulseLiveSession } from '@/services/live/liveSessionEnding';
import { fetchActiveLiveSessions, fetchUserActiveLiveSession } from '@/services/live/liveSessionReads';

import { useHasActiveLiveSession } from './useActiveLiveSessions';
import { useEndedLive } from './useEndedLive';
import { useLiveViewer } from './useLiveViewer';

const app = setUpApp();
const { backend } = app;
let host: Member;

beforeEach(async () => {
  host = await app.signInNewMember();
});

async function goLive(columns: Partial<TablesInsert<'pulse_live_sessions'>> = {}) {
  const session = { created_by: host.id, title: 'On the roof', city_key: 'austin', ...columns };
  return (await host.client.from('pulse_live_sessions').insert(session).select('id').single().throwOnError())
    .data.id;
}

const idleFor = (id: string, hours: number) =>
  backend.sql('update pulse_live_sessions set started_at = $2, last_heartbeat_at = $2 where id = $1', [
    id,
    hoursFromNow(-hours),
  ]);

it('lists public sessions with a fresh heartbeat, even if the clock of the host’s device is wrong', async () => {
  const event_id = await insertEvent(backend);
  const id = await goLive({ event_id, last_heartbeat_at: hoursFromNow(-3) });
  await goLive({ event_id, visibility: 'followers' });
  await idleFor(await goLive({ event_id }), 0.5);

  expect(await fetchActiveLiveSessions({ cityKey: 'austin' })).toMatchObject({
    data: { sessions: [{ id }] },
  });
  expect(await fetchActiveLiveSessions({ eventId: '' })).toMatchObject({
    error: { message: 'live_session_scope_invalid' },
  });
  const { result } = renderHook(() => useHasActiveLiveSession({ eventId: event_id }));
  await waitFor(() => expect(result.current.session?.id).toBe(id));
});

it('flags an interrupted session, ends an abandoned one, and never revives it', async () => {
  const id = await goLive();
  await idleFor(id, 1);
  expect(await fetchUserActiveLiveSession()).toMatchObject({ data: { active: { interrupted: true } } });
  const endAbandoned = () => host.client.rpc('end_my_stale_pulse_live_sessions');
  expect((await endAbandoned()).data).toBe(0);

  await idleFor(id, 3);
  expect((await endAbandoned()).data).toBe(1);
  expect((await endPulseLiveSession(id)).ok).toBe(true);
  expect(
    (await host.client.from('pulse_live_sessions').update({ status: 'live' }).eq('id', id)).error,
  ).not.toBeNull();
});

it('the cached list of promotable content is outdated after a broadcast has ended', async () => {
  const id = await goLive();
  writePromotableContentCache(host.id, 'live_session', []);
  expect((await endPulseLiveSession(id)).ok).toBe(true);
  expect(isPromotableContentCacheFresh(host.id, 'live_session')).toBe(false);
});

it('keeps showing the same error for a missing broadcast while it retries by itself', async () => {
  const phases: string[] = [];
  renderHook(() => phases.push(useLiveViewer('9b2e6f0a-3c1d-4e5f-8a7b-1c2d3e4f5a6b').state.phase));
  await waitFor(() => expect(phases.at(-1)).toBe('error'));

  phases.length = 0;
  device.requests = [];
  act(() => device.setAppState('background'));
  act(() => device.setAppState('active'));
  await waitFor(() => expect(device.countRequests('pulse_live_sessions')).toBe(1));
  await act(() => Promise.all(device.responses));
  expect(new Set(phases)).toEqual(new Set(['error']));
});

it('lets only the host end a session or add clips to it, and notifies the host’s followers', async () => {
  const id = await goLive({ title: DEFAULT_LIVE_SESSION_TITLE });
  const fan = await app.signInNewMember();
  await backend
    .service()
    .from('profiles')
    .upsert([{ id: host.id }, { id: fan.id }])
    .throwOnError();
  await fan.client
    .from('user_follows')
    .insert({ user_id: fan.id, subject_type: 'user', subject_key: host.id })
    .throwOnError();
  const clipOf = ({ id: creator_id }: Member) => ({ creator_id, media_url: 'https://media.test/a.mp4' });

  expect(await endPulseLiveSession(id)).toMatchObject({ error: { message: 'live_session_not_owned' } });
  const { result } = renderHook(() => useEndedLive(id));
  await waitFor(() => expect(result.current.data).toMatchObject({ session: null }));
  expect(
    (await fan.client.from('pulse_clips').insert({ ...clipOf(fan), live_session_id: id })).error?.code,
  ).toBe('42501');

  const clip = await backend
    .service()
    .from('pulse_clips')
    .insert(clipOf(host))
    .select('id')
    .single()
    .throwOnError();
  const attached = await host.client.rpc('attach_clip_to_live_session', {
    p_session_id: id,
    p_clip_id: clip.data.id,
  });
  expect(attached.data).toMatchObject({ clip_count: 1 });
  await host.client.rpc('notify_go_live_started', { p_session_id: id }).throwOnError();
  // The default title isn't sent as the notification's text, because it would be English in every language.
  expect((await fan.client.from('user_notifications').select('entity_id, body')).data).toContainEqual({
    entity_id: id,
    body: null,
  });
});
