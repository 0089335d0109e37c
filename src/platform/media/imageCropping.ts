import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { Platform } from 'react-native';

type Rect = { originX: number; originY: number; width: number; height: number };

/** In a browser, the result is a data URL, so that it still works after a reload. */
export async function cropImage(uri: string, rect: Rect, maxWidth: number): Promise<string> {
  const context = ImageManipulator.manipulate(uri).crop(rect);
  if (rect.width > maxWidth) context.resize({ width: maxWidth });
  const picture = await context.renderAsync();
  const isWeb = Platform.OS === 'web';
  const saved = await picture.saveAsync({ format: SaveFormat.JPEG, compress: 0.8, base64: isWeb });
  return isWeb && saved.base64
    ? `data:image/jpeg;base64,${saved.base64.replace(/^data:.*,/, '')}`
    : saved.uri;
}
