import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';

export async function shrinkImage(uri: string, maxEdge: number, quality: number): Promise<string> {
  const context = ImageManipulator.manipulate(uri);
  let picture = await context.renderAsync();
  const { width, height } = picture;
  if (Math.max(width, height) > maxEdge) {
    picture = await context.resize(width >= height ? { width: maxEdge } : { height: maxEdge }).renderAsync();
  }
  return (await picture.saveAsync({ format: SaveFormat.JPEG, compress: quality })).uri;
}
