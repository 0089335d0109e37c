import { drawPicture, openPicture, saveAsJpeg } from './canvasPictures';

export async function shrinkImage(uri: string, maxEdge: number, quality: number): Promise<string> {
  const picture = await openPicture(uri);
  const scale = Math.min(1, maxEdge / Math.max(picture.naturalWidth, picture.naturalHeight));
  return saveAsJpeg(drawPicture(picture, scale), quality);
}
