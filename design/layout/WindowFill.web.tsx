import type { CSSProperties, ReactNode } from 'react';

import { useIsInset } from './useResponsive';

const PARENT: CSSProperties = { position: 'absolute', inset: 0 };
// In a wide window, the app is a column that clips its content, except for elements with a fixed position.
const WINDOW: CSSProperties = { ...PARENT, position: 'fixed' };

export function WindowFill({ children }: { children: ReactNode }) {
  return <div style={useIsInset() ? WINDOW : PARENT}>{children}</div>;
}
