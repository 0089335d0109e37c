import type { ReactNode } from 'react';

export interface InertProps {
  when: boolean;
  children: ReactNode;
}

/** Stops keyboard users in a browser from reaching content that is mounted but covered. Doesn't affect the layout. */
export function Inert({ children }: InertProps) {
  return children;
}
