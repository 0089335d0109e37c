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

it('shows no count of followers if it could not be read, rather than 0', () => {
  setSignedInUser(ANA_ID);
  const profile = { ...buildFullProfile(ANA_ID, 'ana'), followingCount: 3, followersCount: 0 };
  useProfileStore.setState({ profile });
  renderRouter({ index: ProfileTab });
  expect(screen.getByTestId('profile-followers')).toHaveTextContent(/^0/);

  act(() => useProfileStore.setState({ profile: { ...profile, followersCountStale: true } }));
  expect(screen.queryByTestId('profile-followers')).toBeNull();
  expect(screen.getByTestId('profile-following')).toHaveTextContent(/^3/);
});
