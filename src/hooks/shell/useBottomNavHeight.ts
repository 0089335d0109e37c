import { useResponsive } from '@design/layout/useResponsive';

import { BOTTOM_NAV_HEIGHT_SPEC, resolveBottomNavHeight } from '@/domain/shell/bottomNav';

/** The height of the bottom bar, without the safe area below it. */
export function useBottomNavHeight(): number {
  const { rh, fontScale } = useResponsive();
  const { pct, min, max } = BOTTOM_NAV_HEIGHT_SPEC;
  return resolveBottomNavHeight(rh(pct, min, max), fontScale);
}
