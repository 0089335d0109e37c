import { canSavePictures } from './pictureSaving';

export type PictureArea = { originX: number; originY: number; width: number; height: number };

/** Throws if the browser can't read the picture. */
export async function openPicture(uri: string): Promise<HTMLImageElement> {
  const picture = new Image();
  picture.src = uri;
  await picture.decode();
  return picture;
}

function measure(source: HTMLImageElement | HTMLVideoElement): PictureArea {
  const [width, height] =
    source instanceof HTMLVideoElement
      ? [source.videoWidth, source.videoHeight]
      : [source.naturalWidth, source.naturalHeight];
  return { originX: 0, originY: 0, width, height };
}

/**
 * Draws a picture or the current frame of a video, or only an area of it. The canvas has the final size from the start,
 * because the canvas of an iPhone's browser may be too small for a photo's own size.
 */
export function drawPicture(
  source: HTMLImageElement | HTMLVideoElement,
  scale = 1,
  { originX, originY, width, height }: PictureArea = measure(source),
): HTMLCanvasElement {
  if (!canSavePictures()) throw new Error('canvas_protected');
  const canvas = document.createElement('canvas');
  canvas.width = Math.max(1, Math.round(width * scale));
  canvas.height = Math.max(1, Math.round(height * scale));
  const context = canvas.getContext('2d');
  if (!context) throw new Error('canvas_unavailable');

  // A JPEG can't be transparent. Without this background, the transparent parts of a picture would turn black.
  context.fillStyle = 'white';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.imageSmoothingQuality = 'high';
  context.drawImage(source, originX, originY, width, height, 0, 0, canvas.width, canvas.height);
  return canvas;
}

/** Returns the address of the file. */
export async function saveAsJpeg(canvas: HTMLCanvasElement, quality: number): Promise<string> {
  const file = await new Promise<Blob | null>((resolve) => {
    canvas.toBlob(resolve, 'image/jpeg', quality);
  });
  if (!file) throw new Error('picture_not_saved');
  return URL.createObjectURL(file);
}
