import type { ReactNode } from 'react';

export interface InertProps {
  when: boolean;
  children: ReactNode;
}

/**
 * Does nothing on phones. In a browser, `Inert.web.tsx` stops keyboard users from reaching mounted content that can't
 * be used, for example because another screen covers it.
 */
export function Inert({ children }: InertProps) {
  return children;
}
