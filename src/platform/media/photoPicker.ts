import * as ImagePicker from 'expo-image-picker';

export type PhotoPickResult =
  | { ok: true; uri: string; mimeType?: string; width: number; height: number }
  | { ok: false; reason: 'cancelled' | 'permission_denied' };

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

/** Asks for the permission once if it is missing. In a browser, call it from a press: it opens the file chooser. */
export async function pickPhoto({
  source,
  cropTo,
  quality = 0.85,
}: PhotoPickOptions): Promise<PhotoPickResult> {
  const { getPermission, requestPermission, launch } = SOURCES[source];
  const isAllowed = (await getPermission()).granted || (await requestPermission()).granted;
  if (!isAllowed) return { ok: false, reason: 'permission_denied' };

  const { assets } = await launch({
    mediaTypes: ['images'],
    allowsEditing: cropTo !== undefined,
    aspect: cropTo,
    quality,
  });
  const photo = assets?.[0];
  if (!photo) return { ok: false, reason: 'cancelled' };
  return { ok: true, uri: photo.uri, mimeType: photo.mimeType, width: photo.width, height: photo.height };
}
