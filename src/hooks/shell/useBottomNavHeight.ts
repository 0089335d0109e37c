import { useResponsive } from '@design/layout/useResponsive';

import { BOTTOM_NAV_HEIGHT_SPEC, resolveBottomNavHeight } from '@/domain/shell/bottomNav';

/** Without the safe area below the bar. */
export function useBottomNavHeight(): number {
  const { rh, fontScale } = useResponsive();
  const { pct, min, max } = BOTTOM_NAV_HEIGHT_SPEC;
  return resolveBottomNavHeight(rh(pct, min, max), fontScale);
}
