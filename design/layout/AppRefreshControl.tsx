import type { ReactNode } from 'react';
import { RefreshControl } from 'react-native';

import { useEditionColors } from '../theme/theme';

export interface AppRefreshControlProps {
  refreshing: boolean;
  onRefresh: () => void;
  /** Don't set this. The scroll view passes itself here. */
  children?: ReactNode;
  testID?: string;
}

export function AppRefreshControl(props: AppRefreshControlProps) {
  const colors = useEditionColors();
  return (
    <RefreshControl
      {...props}
      tintColor={colors.v3Accent}
      colors={[colors.v3Accent]}
      progressBackgroundColor={colors.v3Control}
    />
  );
}
