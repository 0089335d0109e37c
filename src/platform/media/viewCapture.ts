import { Platform, type View } from 'react-native';

/** Answers a temporary file, or in a browser a data address. The library is large there, so it loads on first use. */
export async function capturePng(view: View): Promise<string> {
  const { captureRef } = await import('react-native-view-shot');
  const uri = await captureRef(view, {
    format: 'png',
    quality: 1,
    result: Platform.OS === 'web' ? 'data-uri' : 'tmpfile',
  });
  // iOS answers a bare path.
  return uri.startsWith('/') ? `file://${uri}` : uri;
}
