import { pickPhoto, pickSceneMediaFromLibrary, pickVideo } from './photoPicker';

const mockPhone = { isOnline: true };

jest.mock('react-native', () => ({ Platform: { OS: 'ios' } }));
/**
 * Like iOS: an unconverted video can be picked only if its file is on the phone. To convert a video, iOS also downloads
 * the file from iCloud.
 */
jest.mock('expo-image-picker', () => ({
  VideoExportPreset: { H264_1280x720: 6 },
  UIImagePickerPreferredAssetRepresentationMode: { Compatible: 'compatible' },
  getMediaLibraryPermissionsAsync: async () => ({ granted: true }),
  async launchImageLibraryAsync({ mediaTypes = [''], allowsEditing = false, videoExportPreset = 0 }) {
    if (!mediaTypes.includes('videos'))
      return { assets: [{ uri: 'file:///photo.jpg', width: allowsEditing ? 3000 : 4000, height: 3000 }] };
    if (!videoExportPreset || !mockPhone.isOnline) throw new Error('Failed to read picked video');
    return { assets: [{ uri: 'file:///clip.mp4', type: 'video', mimeType: 'video/mp4' }] };
  },
}));

/** Waits until the picker has slid out. Before that, the app can't open it again. */
async function pickAndWait<Answer>(pick: () => Promise<Answer>): Promise<Answer> {
  jest.useFakeTimers();
  return pick().finally(() => jest.runAllTimers());
}

test('a video from iCloud is converted to a format that plays everywhere, and picking it fails without a connection', async () => {
  expect(await pickAndWait(() => pickVideo('library'))).toMatchObject({ ok: true, mimeType: 'video/mp4' });
  expect(await pickAndWait(pickSceneMediaFromLibrary)).toMatchObject({
    ok: true,
    media: { mediaType: 'video' },
  });

  mockPhone.isOnline = false;
  expect(await pickAndWait(() => pickVideo('library'))).toEqual({ ok: false, reason: 'failed' });
});

test('an iPhone crops a profile photo to a square, but leaves a wide cover whole', async () => {
  const pickTo = (cropTo: [number, number]) => pickAndWait(() => pickPhoto({ source: 'library', cropTo }));
  expect(await pickTo([1, 1])).toMatchObject({ width: 3000 });
  expect(await pickTo([13, 5])).toMatchObject({ width: 4000 });
});
