import { create } from 'qrcode/lib/core/qrcode';

/** Scanners need a light margin around the code. This is its width in modules, the small squares of the code. */
const SHARE_QR_QUIET_ZONE = 4;

/** Throws if the link is too long to encode. */
export function buildShareQrDrawing(url: string): { edge: number; dim: number; path: string } {
  const { data, size: dim } = create(url).modules;
  const squares = Array.from(data, (isDark, index) =>
    isDark
      ? `M${(index % dim) + SHARE_QR_QUIET_ZONE} ${Math.floor(index / dim) + SHARE_QR_QUIET_ZONE}h1v1h-1z`
      : '',
  );
  return { edge: dim + 2 * SHARE_QR_QUIET_ZONE, dim, path: squares.join('') };
}
