const COLOR = [64, 128, 192, 255];
const WIDTH = 16;
/** Safari and Brave change the colors a little, which nobody can see in a photo. */
const TOLERANCE = 16;

/**
 * Draws a known color and reads it back. Tor Browser, LibreWolf and similar browsers return noise instead, so that
 * websites can't recognize the device. The member can allow this site to read what it has drawn, so check before each
 * use.
 */
export function canSavePictures(): boolean {
  const canvas = document.createElement('canvas');
  canvas.width = WIDTH;
  canvas.height = 1;
  const context = canvas.getContext('2d');
  if (!context) return false;
  context.fillStyle = `rgb(${COLOR.slice(0, 3).join(' ')})`;
  context.fillRect(0, 0, WIDTH, 1);
  const { data } = context.getImageData(0, 0, WIDTH, 1);
  return data.every((value, index) => Math.abs(value - (COLOR[index % COLOR.length] ?? 0)) <= TOLERANCE);
}
