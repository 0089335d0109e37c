import { fireEvent, render, screen } from '@testing-library/react-native';

import { ANA_ID, BEN_ID, setSignedInUser } from '@dev/testing/session';

import { LiveViewerScreen } from './LiveViewerScreen';

const mockPush = jest.fn();
const mockViewer = {
  isConnected: false,
  session: { id: 'live', createdBy: BEN_ID },
  host: { displayName: 'Ben' },
  state: { phase: 'ended', title: 'Ended', detail: '', canRetry: false },
};

jest.mock('expo-router', () => ({
  useRouter: () => ({ push: mockPush }),
  useLocalSearchParams: () => ({ sessionId: 'live' }),
  useIsFocused: () => true,
  useFocusEffect: () => {},
}));
jest.mock('expo-audio', () => ({}));
jest.mock('./LiveEndedPanel', () => ({ LiveEndedPanel: () => null }));
jest.mock('./LiveSessionEventChat', () => ({ LiveSessionEventChat: () => null }));
jest.mock('@/hooks/live/useLiveViewer', () => ({ useLiveViewer: () => mockViewer }));

test('a viewer can open the host’s profile, to report or block them, also after the broadcast', async () => {
  setSignedInUser(ANA_ID);
  render(<LiveViewerScreen />);
  fireEvent.press(await screen.findByRole('button', { name: 'Ben' }));
  expect(mockPush).toHaveBeenCalledWith({
    pathname: '/user/[id]',
    params: { id: BEN_ID, displayName: 'Ben' },
  });
});
