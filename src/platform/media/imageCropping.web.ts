import { drawPicture, openPicture, type PictureArea } from './canvasPictures';

/** Returns a data URL, which still works after a reload. */
export async function cropImage(uri: string, area: PictureArea, maxWidth: number): Promise<string> {
  const scale = Math.min(1, maxWidth / area.width);
  return drawPicture(await openPicture(uri), scale, area).toDataURL('image/jpeg', 0.8);
}
