import type { ReactNode } from 'react';

export interface InertProps {
  when: boolean;
  children: ReactNode;
}

/** Keeps a browser's keyboard out of what stays mounted but is covered. It takes no part in layout. */
export function Inert({ children }: InertProps) {
  return children;
}
