import type { ReactNode } from 'react';
import { RefreshControl } from 'react-native';

import { useEditionColors } from '../theme/theme';

export interface AppRefreshControlProps {
  refreshing: boolean;
  onRefresh: () => void;
  /** In a browser, the room to leave under the button for a bar that floats over the list. */
  bottomOffset?: number;
  /** The scroll view passes itself in. */
  children?: ReactNode;
  testID?: string;
}

/** For the `refreshControl` of any list: pull to refresh on a phone, a floating button in a browser. */
export function AppRefreshControl({ bottomOffset: _bottomOffset, ...props }: AppRefreshControlProps) {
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
