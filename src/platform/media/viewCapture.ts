import { PixelRatio, Platform, type View } from 'react-native';

import { loadScript } from '../app/scriptLoading';
import { canSavePictures } from './pictureSaving';

// `captureRef` takes the size in points on iOS, and in pixels elsewhere.
const pixelsInUnit = () => (Platform.OS === 'ios' ? PixelRatio.get() : 1);

const measure = (view: View) =>
  new Promise<{ width: number; height: number }>((resolve) => {
    view.measure((_x, _y, width, height) => resolve({ width, height }));
  });

/**
 * Returns the address of a picture of the view. It has one pixel for each point, regardless of the screen's density. The
 * library is large in a browser, so it is loaded on first use.
 */
export async function capturePng(view: View): Promise<string> {
  if (!canSavePictures()) throw new Error('canvas_protected');
  const { captureRef } = await loadScript(() => import('react-native-view-shot'));
  const { width, height } = await measure(view);
  const uri = await captureRef(view, {
    width: Math.round(width) / pixelsInUnit(),
    height: Math.round(height) / pixelsInUnit(),
    format: 'png',
    quality: 1,
    result: Platform.OS === 'web' ? 'data-uri' : 'tmpfile',
  });
  // iOS returns a path without a scheme.
  return uri.startsWith('/') ? `file://${uri}` : uri;
}
