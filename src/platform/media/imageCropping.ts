import { ImageManipulator } from 'expo-image-manipulator';

import type { PictureArea } from './canvasPictures';
import { chooseSaveFormat } from './pictureFormat';

export async function cropImage(uri: string, area: PictureArea, maxWidth: number): Promise<string> {
  const context = ImageManipulator.manipulate(uri).crop(area);
  if (area.width > maxWidth) context.resize({ width: maxWidth });
  const picture = await context.renderAsync();
  return (await picture.saveAsync({ format: chooseSaveFormat(uri), compress: 0.8 })).uri;
}
