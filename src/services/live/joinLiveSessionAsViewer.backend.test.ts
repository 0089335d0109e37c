import { liveSettings } from '@config/live';
import { setUpApp } from '@dev/testing/appBackend';

import { buildLiveKitRoomName } from '@/domain/live/liveRoomName';

import { joinLiveSessionAsViewer } from './joinLiveSessionAsViewer';

const app = setUpApp();

test('a member can join a running broadcast, and a viewer who can’t join is told why', async () => {
  const { id, client } = await app.signInNewMember();
  const { data: session } = await client
    .from('pulse_live_sessions')
    .insert({ created_by: id, title: 'On the roof', city_key: 'austin' })
    .select('id')
    .single()
    .throwOnError();
  const join = async (sessionId = session.id) => {
    const joined = await joinLiveSessionAsViewer({ sessionId });
    return joined.ok ? 'joined' : joined.errorCode;
  };

  expect(await join()).toBe('live_streaming_not_configured');
  liveSettings.livekitUrl = 'wss://media.example';
  expect(await join(' ')).toBe('live_streaming_session_missing');
  expect(await join()).toBe('joined');

  await client.from('pulse_live_sessions').update({ status: 'ended' }).eq('id', session.id).throwOnError();
  expect(await join()).toBe('live_streaming_refused');
  await app.signOut();
  expect(await join()).toBe('live_streaming_sign_in_required');
});

test.each([
  [{ cityKey: 'miami', eventId: '0123456789' }, 'ov-miami-01234567-s1'],
  [{ cityKey: ' ', title: 'Sunset Jam, Pier 3!' }, 'ov-city-sunset-jam-pier-3-s1'],
  [{ title: '!!!', eventId: ' ' }, 'ov-city-live-s1'],
])('the media room for %j is named %s', (subject, name) => {
  expect(buildLiveKitRoomName({ sessionId: ' s1 ', ...subject })).toBe(name);
});
