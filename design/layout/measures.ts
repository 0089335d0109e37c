import { clamp } from '@/core/values/numbers';

export type ScreenSize = 'small' | 'standard' | 'large' | 'tablet' | 'desktop';

export function getScreenSize(width: number): ScreenSize {
  if (width < 360) return 'small';
  if (width < 430) return 'standard';
  if (width < 600) return 'large';
  return width < 900 ? 'tablet' : 'desktop';
}

export function wp(percentage: number, width: number): number {
  return (width * percentage) / 100;
}

export function hp(percentage: number, height: number): number {
  return (height * percentage) / 100;
}

export function rw(percentage: number, minimum: number, maximum: number, width: number): number {
  return clamp(wp(percentage, width), minimum, maximum);
}

export function rh(percentage: number, minimum: number, maximum: number, height: number): number {
  return clamp(hp(percentage, height), minimum, maximum);
}

export function spacing(percentage: number, width: number, minimum = 4, maximum = 48): number {
  return rw(percentage, minimum, maximum, width);
}
