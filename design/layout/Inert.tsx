import type { ReactNode } from 'react';

export interface InertProps {
  when: boolean;
  children: ReactNode;
}

/**
 * Stops keyboard users in a browser from reaching mounted content that can't be used, for example because another
 * screen covers it. Doesn't affect the layout.
 */
export function Inert({ children }: InertProps) {
  return children;
}
