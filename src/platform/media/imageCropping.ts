import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { Platform } from 'react-native';

type Rect = { originX: number; originY: number; width: number; height: number };

/**
 * Saves a part of a picture as a JPEG, no wider than asked. Answers the new file's address, which in a browser holds
 * the picture itself, so that it outlasts the page.
 */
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
