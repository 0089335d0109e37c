import type { RefObject } from 'react';
import type { View } from 'react-native';

import { delay } from '@/core/async/timeout';
import { capturePng } from '@/platform/media/viewCapture';
import { presentPngShareSheet, savePng } from '@/platform/sharing/share';
import type { PhotoSaveOutcome } from '@/platform/sharing/shareTypes';

import type { NativeShareOutcome } from './shareChannels';

const SETTLE_DELAY_MS = 280;

/** Waits until the view has drawn its latest state. */
export async function captureViewToPng(
  view: RefObject<View | null>,
  settleMs = SETTLE_DELAY_MS,
): Promise<string | null> {
  if (view.current) await delay(settleMs);
  return view.current && capturePng(view.current).catch(() => null);
}

export function shareLocalImage(uri: string, { title }: { title: string }): Promise<NativeShareOutcome> {
  return presentPngShareSheet(uri, title).catch(() => 'failed');
}

export function savePngToDevicePhotos(uri: string): Promise<PhotoSaveOutcome> {
  return savePng(uri).catch((error) =>
    String(error).includes('ERR_NOT_SUPPORTED') ? 'unavailable' : 'failed',
  );
}
