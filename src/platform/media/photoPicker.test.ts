import { pickSceneMediaFromLibrary, pickVideo } from './photoPicker';

const mockPhone = { isOnline: true };

/**
 * Like iOS: an unconverted video can be picked only if its file is on the phone. To convert a video, iOS also downloads
 * the file from iCloud.
 */
jest.mock('expo-image-picker', () => ({
  VideoExportPreset: { H264_1280x720: 6 },
  UIImagePickerPreferredAssetRepresentationMode: { Compatible: 'compatible' },
  getMediaLibraryPermissionsAsync: async () => ({ granted: true }),
  async launchImageLibraryAsync({ videoExportPreset = 0 }) {
    if (!videoExportPreset || !mockPhone.isOnline) throw new Error('Failed to read picked video');
    return { assets: [{ uri: 'file:///clip.mp4', type: 'video', mimeType: 'video/mp4' }] };
  },
}));

test('a video from iCloud is converted to a format that plays everywhere, and picking it fails without a connection', async () => {
  expect(await pickVideo('library')).toMatchObject({ ok: true, mimeType: 'video/mp4' });
  expect(await pickSceneMediaFromLibrary()).toMatchObject({ ok: true, media: { mediaType: 'video' } });

  mockPhone.isOnline = false;
  expect(await pickVideo('library')).toEqual({ ok: false, reason: 'failed' });
});
