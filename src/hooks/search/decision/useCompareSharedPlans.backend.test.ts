import { renderHook, waitFor } from '@testing-library/react-native';

import { setUpApp } from '@dev/testing/appBackend';
import { insertEvent } from '@dev/testing/fixtures/backendEvents';

import { useCompareSharedPlans } from './useCompareSharedPlans';

const app = setUpApp();

test('names the followed people who have a plan at the event, even if no other screen has loaded the member’s follows', async () => {
  const eventId = await insertEvent(app.backend);
  const ben = await app.backend.createMember();
  await ben.client.from('profiles').upsert({ id: ben.id, display_name: 'Ben' }).throwOnError();
  await ben.client
    .from('event_room_plans')
    .insert({ event_id: eventId, user_id: ben.id, plan_type: 'pre_game', title: 'Drinks first' })
    .throwOnError();
  const ana = await app.signInNewMember();
  await ana.client
    .from('user_follows')
    .insert({ user_id: ana.id, subject_type: 'user', subject_key: ben.id, display_name: 'Ben' })
    .throwOnError();

  const { result, unmount } = renderHook(() => useCompareSharedPlans([eventId]));
  await waitFor(() =>
    expect(result.current).toEqual({ status: 'ready', namesByEventId: new Map([[eventId, ['Ben']]]) }),
  );
  unmount();
});
