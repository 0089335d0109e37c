import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';

import { ANA_ID, BEN_ID, setSignedInUser } from '@dev/testing/session';

import { useActionMenuStore } from '@/stores/shell/useActionMenuStore';

import { UnavailableProfile } from './UnavailableProfile';

jest.mock('expo-router', () => ({
  useRouter: () => ({}),
  useFocusEffect: () => {},
  useIsFocused: () => true,
}));
jest.mock('@/hooks/reads/useScopedRead', () => ({ useScopedRead: () => ({ data: false, status: 'ready' }) }));
jest.mock('@/hooks/reads/useScopedValue', () => ({
  useScopedValue: () => ({ value: null, status: 'ready' }),
}));
jest.mock('@/services/messages/conversationSafety', () => ({ checkIsMuted: async () => false }));

test('a member can report and block someone whose profile is private', async () => {
  setSignedInUser(ANA_ID);
  render(<UnavailableProfile userId={BEN_ID} reason="private" known={{ displayName: 'Ben' }} />);
  fireEvent.press(screen.getByTestId('public-profile-menu'));
  await waitFor(() => expect(JSON.stringify(useActionMenuStore.getState())).toMatch(/"Report".*"Block"/));
});
