import { OvEyebrow } from '../text/Eyebrow';
import { Card, type CardProps } from './Card';

export function OvSectionCard({ eyebrow, children, ...props }: CardProps & { eyebrow?: string }) {
  return (
    <Card {...props}>
      {eyebrow ? <OvEyebrow>{eyebrow}</OvEyebrow> : null}
      {children}
    </Card>
  );
}
