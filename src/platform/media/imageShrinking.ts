import { ImageManipulator } from 'expo-image-manipulator';

import { chooseSaveFormat } from './pictureFormat';

/** Returns the address of a new file, without the location and other camera data of the original. */
export async function shrinkImage(uri: string, maxEdge: number, quality: number): Promise<string> {
  const context = ImageManipulator.manipulate(uri);
  let picture = await context.renderAsync();
  const { width, height } = picture;
  if (Math.max(width, height) > maxEdge) {
    picture = await context.resize(width >= height ? { width: maxEdge } : { height: maxEdge }).renderAsync();
  }
  return (await picture.saveAsync({ format: chooseSaveFormat(uri), compress: quality })).uri;
}
