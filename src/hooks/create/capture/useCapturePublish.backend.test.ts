import { act, renderHook, waitFor } from '@testing-library/react-native';

import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

import { useCameraComposerControllers } from './useCameraComposerControllers';
import { useCapturePublish } from './useCapturePublish';

jest.mock('@/hooks/shell/useInSight', () => ({ useInSight: () => () => true }));

const app = setUpApp();

test('a photo stays on the device until the member posts or discards it', async () => {
  await app.signInNewMember();
  const readUnsent = async () =>
    (await useCreateFlowStore.getState().readCopy()).waiting.map(({ description }) => description);
  const route = { initialMode: 'scene', sourceSurface: 'pulse' } as const;
  const city = { cityKey: 'austin', backendCityKey: 'austin', cityName: 'Austin' };
  const { result, unmount } = renderHook(() => {
    const controllers = useCameraComposerControllers();
    return useCapturePublish({
      media: { uri: 'data:image/png;base64,iVBORw0KGgo=', mediaType: 'image' },
      mode: 'scene',
      route,
      city: city as Parameters<typeof useCapturePublish>[0]['city'],
      controllers,
      isForLive: false,
      onPublished() {},
      onDone() {},
    });
  });

  act(() => result.current.setCaption('Full house'));
  await waitFor(async () => expect(await readUnsent()).toEqual(['Full house']));
  device.loseReplies('publish_pulse_content', 2);
  act(() => void result.current.publish());
  await waitFor(() => expect(result.current.error).toBeTruthy());
  act(() => result.current.setCaption('Sold out'));
  await waitFor(async () => expect(await readUnsent()).toEqual(['Sold out']));
  unmount();
  await waitFor(async () => expect(await readUnsent()).toEqual([]));
});
