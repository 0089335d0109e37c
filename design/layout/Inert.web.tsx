import type { InertProps } from './Inert';

export function Inert({ when, children }: InertProps) {
  return (
    <div inert={when} style={{ display: 'contents' }}>
      {children}
    </div>
  );
}
