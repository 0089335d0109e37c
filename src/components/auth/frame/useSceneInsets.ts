import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useResponsive } from '@design/layout/useResponsive';
import { Spacing } from '@design/tokens/spacing';

export function useSceneInsets() {
  const insets = useSafeAreaInsets();
  const { rh } = useResponsive();
  const gap = rh(1.2, 8, 14);

  return {
    paddingTop: Math.max(insets.top, 0) + gap,
    paddingBottom: Math.max(insets.bottom, 0) + gap,
    paddingHorizontal: Spacing.screenPadding,
  };
}
