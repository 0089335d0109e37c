import { fireEvent, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { Alert } from 'react-native';

import { Text } from '@design/text/Text';
import { buildPulseCard } from '@dev/testing/fixtures/pulse';

import { previewEventDetail } from '@/domain/event-detail/eventDetail';

import { useEventSharing } from './useEventSharing';

jest.mock('@/platform/sharing/photoLibrary', () => ({}));

const event = { ...previewEventDetail(buildPulseCard('e1', { visibility: 'event_only' })), isHosting: true };

function Page({ isChangeAwaitingReview }: { isChangeAwaitingReview: boolean }) {
  const { onShare, onCopyLink, onShareUnlistedLink } = useEventSharing({ ...event, isChangeAwaitingReview });
  return (
    <>
      <Text onPress={onShare}>Share</Text>
      <Text onPress={onCopyLink}>Copy</Text>
      {onShareUnlistedLink && <Text>Invite by link</Text>}
    </>
  );
}

it('creates no link to an event while a change is under review, because new guests could not open it', () => {
  const tell = jest.spyOn(Alert, 'alert').mockReturnValue();
  renderRouter({ index: () => <Page isChangeAwaitingReview /> });
  for (const action of ['Share', 'Copy']) fireEvent.press(screen.getByText(action));
  expect(tell.mock.calls.map(([, body]) => body)).toEqual(
    Array(2).fill('You can invite people once this event is approved. No invitation was sent.'),
  );
  expect(screen.queryByText('Invite by link')).toBeNull();

  renderRouter({ index: () => <Page isChangeAwaitingReview={false} /> });
  expect(screen.getByText('Invite by link')).toBeOnTheScreen();
});
