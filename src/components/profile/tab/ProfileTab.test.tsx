import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { RefreshControl } from 'react-native';

import { buildFullProfile } from '@dev/testing/fixtures/profiles';
import { ANA_ID, setSignedInUser } from '@dev/testing/session';

import { useProfileStore } from '@/stores/profile/useProfileStore';

import { ProfileTab } from './ProfileTab';

it('shows the refresh indicator after a pull, but not during the load at each visit', async () => {
  const pending = () => new Promise<void>(() => undefined);
  setSignedInUser(ANA_ID);
  useProfileStore.setState({
    profile: buildFullProfile(ANA_ID, 'ana'),
    isLoading: true,
    loadProfile: pending,
    reloadProfile: pending,
  });
  renderRouter({ index: ProfileTab });
  await act(async () => undefined);
  const control = () => screen.UNSAFE_getByType(RefreshControl);

  expect(control().props.refreshing).toBe(false);
  fireEvent(control(), 'refresh');
  expect(control().props.refreshing).toBe(true);
});
