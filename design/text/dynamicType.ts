/**
 * Text up to this size follows the system font scale fully. Larger text grows by the same number of points as text of
 * this size.
 */
export const FULL_SCALE_MAX_FONT_SIZE = 14;

export function shouldDampDynamicType(size: unknown, fontScale: number): size is number {
  return (
    typeof size === 'number' && size > FULL_SCALE_MAX_FONT_SIZE && Number.isFinite(fontScale) && fontScale > 1
  );
}

export function dynamicTypeDamping(size: number): number {
  return Number.isFinite(size) && size > FULL_SCALE_MAX_FONT_SIZE ? FULL_SCALE_MAX_FONT_SIZE / size : 1;
}

export function resolveDynamicFontSize(
  size: number,
  fontScale: number,
  maxMultiplier?: number | null,
): number {
  if (!Number.isFinite(size) || size <= 0) return size;

  const scale = Number.isFinite(fontScale) ? Math.max(fontScale, 1) : 1;
  const growth = 1 + (scale - 1) * dynamicTypeDamping(size);
  const limit = maxMultiplier && maxMultiplier >= 1 ? maxMultiplier : Infinity;
  return Math.round(size * Math.min(growth, limit) * 2) / 2;
}

/** Enlarged text may take more lines, so that members can still read all of it. Single-line text stays on one line. */
export function resolveDynamicLines(lines: number | undefined, fontScale: number): number | undefined {
  return lines && lines > 1 && fontScale > 1 ? Math.ceil(lines * fontScale) : lines;
}
