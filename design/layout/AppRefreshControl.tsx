import type { ReactNode } from 'react';
import { RefreshControl } from 'react-native';

import { useEditionColors } from '../theme/theme';

export interface AppRefreshControlProps {
  refreshing: boolean;
  onRefresh: () => void;
  /** The scroll view passes itself in. */
  children?: ReactNode;
  testID?: string;
}

/** For the `refreshControl` of any list: pull to refresh on a phone, a button that a pull brings out in a browser. */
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
