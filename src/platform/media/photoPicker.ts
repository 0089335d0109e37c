import * as ImagePicker from 'expo-image-picker';

type Refusal = { ok: false; reason: 'cancelled' | 'permission_denied' };

export type PhotoPickResult =
  | { ok: true; uri: string; mimeType?: string; width: number; height: number }
  | Refusal;

export type PhotoPickOptions = {
  source: 'library' | 'camera';
  /** Lets the member crop to this width and height ratio, where the device can. */
  cropTo?: [width: number, height: number];
  quality?: number;
};

const SOURCES = {
  library: {
    getPermission: ImagePicker.getMediaLibraryPermissionsAsync,
    requestPermission: ImagePicker.requestMediaLibraryPermissionsAsync,
    launch: ImagePicker.launchImageLibraryAsync,
  },
  camera: {
    getPermission: ImagePicker.getCameraPermissionsAsync,
    requestPermission: ImagePicker.requestCameraPermissionsAsync,
    launch: ImagePicker.launchCameraAsync,
  },
};

/** What every phone can show, in place of what this one prefers. */
const PLAYABLE_EVERYWHERE = {
  preferredAssetRepresentationMode: ImagePicker.UIImagePickerPreferredAssetRepresentationMode.Compatible,
};

/** Asks for the permission once if it is missing. In a browser, call it from a press: it opens the file chooser. */
async function pick(
  source: keyof typeof SOURCES,
  options: ImagePicker.ImagePickerOptions,
): Promise<{ ok: true; asset: ImagePicker.ImagePickerAsset } | Refusal> {
  const { getPermission, requestPermission, launch } = SOURCES[source];
  const isAllowed = (await getPermission()).granted || (await requestPermission()).granted;
  if (!isAllowed) return { ok: false, reason: 'permission_denied' };

  const { assets } = await launch(options);
  const asset = assets?.[0];
  return asset?.uri ? { ok: true, asset } : { ok: false, reason: 'cancelled' };
}

export async function pickPhoto({
  source,
  cropTo,
  quality = 0.85,
}: PhotoPickOptions): Promise<PhotoPickResult> {
  const picked = await pick(source, {
    mediaTypes: ['images'],
    allowsEditing: cropTo !== undefined,
    aspect: cropTo,
    quality,
  });
  if (!picked.ok) return picked;
  const { uri, mimeType, width, height } = picked.asset;
  return { ok: true, uri, mimeType, width, height };
}

export type VideoPickResult =
  | { ok: true; uri: string; mimeType?: string; width: number; height: number; durationMs?: number }
  | Refusal;

export async function pickVideo(source: PhotoPickOptions['source']): Promise<VideoPickResult> {
  const picked = await pick(source, { mediaTypes: ['videos'], quality: 1, ...PLAYABLE_EVERYWHERE });
  if (!picked.ok) return picked;
  const { uri, mimeType, width, height, duration, file } = picked.asset;
  // A browser, which alone answers a `file`, counts in seconds.
  const durationMs = duration ? Math.round(file ? duration * 1000 : duration) : undefined;
  return { ok: true, uri, mimeType, width, height, durationMs };
}

export type SceneMedia = {
  uri: string;
  mediaType: 'image' | 'video';
  mimeType?: string;
  byteSize?: number;
};

/** Photos and videos, or one of them. */
export async function pickSceneMediaFromLibrary({
  mediaKind,
}: { mediaKind?: 'image' | 'video' } = {}): Promise<{ ok: true; media: SceneMedia } | Refusal> {
  const picked = await pick('library', {
    mediaTypes: mediaKind ? [`${mediaKind}s`] : ['images', 'videos'],
    quality: 0.9,
    ...PLAYABLE_EVERYWHERE,
  });
  if (!picked.ok) return picked;
  const { uri, type, mimeType, fileSize } = picked.asset;
  const isVideo = type === 'video' || mimeType?.startsWith('video/');
  return { ok: true, media: { uri, mediaType: isVideo ? 'video' : 'image', mimeType, byteSize: fileSize } };
}
