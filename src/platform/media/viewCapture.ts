import { PixelRatio, Platform, type View } from 'react-native';

// The size that is asked for counts points on iOS, and pixels elsewhere.
const pixelsInUnit = () => (Platform.OS === 'ios' ? PixelRatio.get() : 1);

const measure = (view: View) =>
  new Promise<{ width: number; height: number }>((resolve) => {
    view.measure((_x, _y, width, height) => resolve({ width, height }));
  });

/**
 * Draws the view with one pixel for each of its points, however fine the screen is. Answers a temporary file, or in a
 * browser a data address. The library is large there, so it loads on first use.
 */
export async function capturePng(view: View): Promise<string> {
  const { captureRef } = await import('react-native-view-shot');
  const { width, height } = await measure(view);
  const uri = await captureRef(view, {
    width: Math.round(width) / pixelsInUnit(),
    height: Math.round(height) / pixelsInUnit(),
    format: 'png',
    quality: 1,
    result: Platform.OS === 'web' ? 'data-uri' : 'tmpfile',
  });
  // iOS answers a bare path.
  return uri.startsWith('/') ? `file://${uri}` : uri;
}
