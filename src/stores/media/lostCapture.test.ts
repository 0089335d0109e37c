/*
 * Checks the offer to save a photo that was taken while Android ended the app. The picker, the
 * gallery and the alert are mocked: `mockPhone.pending` is what the picker hands over, and
 * `mockPhone.gallery` collects what gets saved.
 */
import { showAppAlert } from '@/platform/feedback/alerts';

import { offerLostCapture } from './lostCapture';

/**
 * Jest lifts mock factories above the imports and lets them use outer variables only if their
 * names start with `mock`.
 */
const mockPhone = {
  pending: null as object | null,
  gallery: [] as string[],
};
jest.mock('expo-image-picker', () => ({
  /** Android hands it over once. */
  async getPendingResultAsync() {
    const { pending } = mockPhone;
    mockPhone.pending = null;
    return pending;
  },
}));
jest.mock('expo-media-library', () => ({
  requestPermissionsAsync: async () => ({ granted: true }),
  Asset: { create: async (uri: string) => void mockPhone.gallery.push(uri) },
}));
jest.mock('@/platform/feedback/alerts', () => ({ showAppAlert: jest.fn() }));

const holding = (asset: object) => ({ canceled: false, assets: [{ uri: 'file:///shot.jpg', ...asset }] });

test('a photo that was taken while Android ended the app is offered once, for the gallery', async () => {
  mockPhone.pending = holding({ fileName: '0b9f4d0e-6c0f-4a53-9a53-0d5f0f4a7f11.jpeg' });
  await offerLostCapture();
  await offerLostCapture();
  expect(showAppAlert).toHaveBeenCalledTimes(1);
  // Presses the alert's last button, which is the one that saves.
  jest.mocked(showAppAlert).mock.lastCall?.[2]?.at(-1)?.onPress?.();
  // The button starts the save without returning its promise, so the test lets the event loop turn
  // once before it looks.
  await jest.requireActual<typeof import('node:timers/promises')>('node:timers/promises').setImmediate();
  expect(mockPhone.gallery).toEqual(['file:///shot.jpg']);

  // Only the file name differs from the first photo, and the unchanged call count shows that this
  // one isn't offered.
  mockPhone.pending = holding({ fileName: '1000000033.jpg' });
  await offerLostCapture();
  expect(showAppAlert).toHaveBeenCalledTimes(1);
});
