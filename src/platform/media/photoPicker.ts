import * as ImagePicker from 'expo-image-picker';
import { Platform } from 'react-native';

import { isUnderSystemSheet, showSystemSheet } from '../app/systemSheets';
import { giveBackMicrophone, takeMicrophone } from './microphone';

/**
 * "failed" means that the device can't provide the file, for example because the file is only in the cloud and there is
 * no connection.
 */
export type PickRefusal = { ok: false; reason: 'cancelled' | 'permission_denied' | 'failed' };

export type PhotoPickResult =
  | { ok: true; uri: string; mimeType?: string; width: number; height: number }
  | PickRefusal;

export type PhotoPickOptions = {
  source: 'library' | 'camera';
  /** Lets the member crop the photo to this ratio of width to height, if the device can do that. */
  cropTo?: [width: number, height: number];
  quality?: number;
};

async function film(options: ImagePicker.ImagePickerOptions) {
  await takeMicrophone('camera');
  return ImagePicker.launchCameraAsync(options).finally(() => giveBackMicrophone('camera'));
}

const CAMERA_PERMISSION = {
  getPermission: ImagePicker.getCameraPermissionsAsync,
  requestPermission: ImagePicker.requestCameraPermissionsAsync,
};
const SOURCES = {
  library: {
    getPermission: ImagePicker.getMediaLibraryPermissionsAsync,
    requestPermission: ImagePicker.requestMediaLibraryPermissionsAsync,
    launch: ImagePicker.launchImageLibraryAsync,
  },
  camera: { ...CAMERA_PERMISSION, launch: ImagePicker.launchCameraAsync },
  videoCamera: { ...CAMERA_PERMISSION, launch: film },
};

// A format that every phone and browser can show, instead of the one that iPhones prefer.
const AS_JPEG = {
  preferredAssetRepresentationMode: ImagePicker.UIImagePickerPreferredAssetRepresentationMode.Compatible,
};
/** Converts videos to H.264. This also makes iOS download a video that is only in iCloud. */
const AS_H264 = { videoExportPreset: ImagePicker.VideoExportPreset.H264_1280x720 };

type Source = (typeof SOURCES)[keyof typeof SOURCES];

const askForPermission = async ({ getPermission, requestPermission }: Source) =>
  (await getPermission()).granted || (await requestPermission()).granted;

let isAsking = false;

/**
 * Asks for the permission once if it is missing. In a browser, call this from a press, because it opens the file
 * chooser. The second half of a double tap counts as cancelled. Otherwise, iOS would open two pickers, and the first
 * could never answer (ImagePickerModule.swift, `currentPickingContext`).
 */
async function pick(
  source: keyof typeof SOURCES,
  options: ImagePicker.ImagePickerOptions,
): Promise<{ ok: true; asset: ImagePicker.ImagePickerAsset } | PickRefusal> {
  if (isAsking || isUnderSystemSheet()) return { ok: false, reason: 'cancelled' };
  isAsking = true;
  const isAllowed = await askForPermission(SOURCES[source]).finally(() => (isAsking = false));
  if (!isAllowed) return { ok: false, reason: 'permission_denied' };

  try {
    const { assets } = await showSystemSheet(() => SOURCES[source].launch(options));
    const asset = assets?.[0];
    return asset?.uri ? { ok: true, asset } : { ok: false, reason: 'cancelled' };
  } catch {
    return { ok: false, reason: 'failed' };
  }
}

/** iPhones can only crop to a square, which would cut off the sides of a wide picture. Browsers don't crop at all. */
const canCropTo = ([width, height]: [number, number]) => Platform.OS !== 'ios' || width === height;

export async function pickPhoto({
  source,
  cropTo,
  quality = 0.85,
}: PhotoPickOptions): Promise<PhotoPickResult> {
  const picked = await pick(source, {
    mediaTypes: ['images'],
    allowsEditing: cropTo !== undefined && canCropTo(cropTo),
    aspect: cropTo,
    quality,
    ...AS_JPEG,
  });
  if (!picked.ok) return picked;
  const { uri, mimeType, width, height } = picked.asset;
  return { ok: true, uri, mimeType, width, height };
}

export type VideoPickResult =
  | { ok: true; uri: string; mimeType?: string; width: number; height: number; durationMs?: number }
  | PickRefusal;

export async function pickVideo(source: PhotoPickOptions['source']): Promise<VideoPickResult> {
  const picked = await pick(source === 'camera' ? 'videoCamera' : source, {
    mediaTypes: ['videos'],
    quality: 1,
    ...AS_H264,
  });
  if (!picked.ok) return picked;
  const { uri, mimeType, width, height, duration, file } = picked.asset;
  // Browsers return the duration in seconds, and phones in milliseconds. Only browsers return a `file`.
  const durationMs = duration ? Math.round(file ? duration * 1000 : duration) : undefined;
  return { ok: true, uri, mimeType, width, height, durationMs };
}

export type SceneMedia = {
  uri: string;
  mediaType: 'image' | 'video';
  mimeType?: string;
  byteSize?: number;
};

/** On Android, a GIF stays animated only with a `quality` of 1. */
export async function pickSceneMediaFromLibrary({
  mediaKind,
  quality = 0.9,
}: { mediaKind?: 'image' | 'video'; quality?: number } = {}): Promise<
  { ok: true; media: SceneMedia } | PickRefusal
> {
  const picked = await pick('library', {
    mediaTypes: mediaKind ? [`${mediaKind}s`] : ['images', 'videos'],
    quality,
    ...AS_JPEG,
    ...AS_H264,
  });
  if (!picked.ok) return picked;
  const { uri, type, mimeType, fileSize } = picked.asset;
  const isVideo = type === 'video' || mimeType?.startsWith('video/');
  return { ok: true, media: { uri, mediaType: isVideo ? 'video' : 'image', mimeType, byteSize: fileSize } };
}
