import { act } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';

import { device } from '@dev/testing/device';
import { buildFullProfile } from '@dev/testing/fixtures/profiles';
import { ANA_ID, setSignedInUser } from '@dev/testing/session';

import { useProfileStore } from '@/stores/profile/useProfileStore';

import { MyEventsMediaScreen } from './MyEventsMediaScreen';

it('reloads the events and media when the member returns to the app', async () => {
  const reloadProfileEventsMedia = jest.fn(async () => undefined);
  setSignedInUser(ANA_ID);
  useProfileStore.setState({
    profile: buildFullProfile(ANA_ID, 'ana'),
    eventsMediaLoaded: true,
    loadProfile: async () => undefined,
    reloadProfileEventsMedia,
  });
  renderRouter({ index: MyEventsMediaScreen });
  await act(async () => undefined);
  expect(reloadProfileEventsMedia).not.toHaveBeenCalled();

  act(() => device.setAppState('background'));
  act(() => device.setAppState('active'));
  expect(reloadProfileEventsMedia).toHaveBeenCalledTimes(1);
});
