import { useMemo } from 'react';
import { useWindowDimensions } from 'react-native';

import { APP_COLUMN_MAX_WIDTH } from '../tokens/spacing';
import { getScreenSize, hp, rh, rw, spacing, wp } from './measures';

/** `width` is the width of the app's column. A wide browser window or a tablet is wider than that. */
export function useResponsive() {
  const { width: windowWidth, height, scale, fontScale } = useWindowDimensions();
  const width = Math.min(windowWidth, APP_COLUMN_MAX_WIDTH);

  return useMemo(() => {
    const screenSize = getScreenSize(width);
    return {
      wp: (percentage: number) => wp(percentage, width),
      hp: (percentage: number) => hp(percentage, height),
      rw: (percentage: number, minimum: number, maximum: number) => rw(percentage, minimum, maximum, width),
      rh: (percentage: number, minimum: number, maximum: number) => rh(percentage, minimum, maximum, height),
      spacing: (percentage: number) => spacing(percentage, width),
      screenSize,
      isCompact: screenSize === 'small',
      isTablet: screenSize === 'tablet' || screenSize === 'desktop',
      width,
      height,
      scale,
      fontScale,
    };
  }, [width, height, scale, fontScale]);
}

/** Whether the app is a column in a wider window. */
export function useIsInset(): boolean {
  const { width } = useResponsive();
  return useWindowDimensions().width > width;
}
