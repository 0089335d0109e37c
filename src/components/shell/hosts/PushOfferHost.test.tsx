import { act, fireEvent, screen } from '@testing-library/react-native';
import { router, Slot } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';

import { AlertHost } from '@design/overlays/AlertHost';
import { device } from '@dev/testing/device';
import { ANA_ID, setSignedInUser } from '@dev/testing/session';

import { enqueueAlert } from '@/platform/feedback/alertQueue';
import { goHome } from '@/services/shell/navigation/leaveScreen';
import { emitContentRsvpChanged } from '@/services/social/contentEvents';

import { PushOfferHost } from './PushOfferHost';

it('offers push notifications once, on the home screen, after the member has sent an RSVP', async () => {
  setSignedInUser(ANA_ID);
  device.push.permission = 'undetermined';
  const isOffered = () => screen.queryByTestId('push-permission-prompt') !== null;
  const run = (action: () => void) =>
    act(async () => {
      action();
      await jest.advanceTimersByTimeAsync(0);
    });
  const answerEvent = () => run(() => emitContentRsvpChanged({ eventId: 'e', intent: 'going' }));
  renderRouter(
    {
      _layout: () => (
        <>
          <Slot />
          <PushOfferHost />
          <AlertHost />
        </>
      ),
      '(tabs)/index': () => null,
      'my-plans': () => null,
    },
    { initialUrl: '/my-plans' },
  );

  await answerEvent();
  expect(isOffered()).toBe(false);
  await run(() => enqueueAlert('You are going'));
  await run(() => goHome(router));
  expect(isOffered()).toBe(false);
  await run(() => fireEvent.press(screen.getByText('OK')));
  expect(isOffered()).toBe(true);

  await run(() => fireEvent.press(screen.getByTestId('push-permission-dismiss')));
  await answerEvent();
  expect(isOffered()).toBe(false);
});
