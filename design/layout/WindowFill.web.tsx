import type { CSSProperties, ReactNode } from 'react';

import { useIsInset } from './useResponsive';

const PARENT: CSSProperties = { position: 'absolute', inset: 0 };
// The column clips what lies in it, but nothing that is placed by the window.
const WINDOW: CSSProperties = { ...PARENT, position: 'fixed' };

export function WindowFill({ children }: { children: ReactNode }) {
  return <div style={useIsInset() ? WINDOW : PARENT}>{children}</div>;
}
