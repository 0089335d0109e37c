/*
 * Shows a card whose header row folds its content in and out. Closing unmounts the children, so
 * state they hold, such as a typed search, is gone when the panel opens again.
 */
import { type ReactNode, useState } from 'react';

import { Icon } from '@design/media/Icon';
import { Card } from '@design/surfaces/Card';
import { ListRow } from '@design/surfaces/ListRow';

export function ExpandablePanel({
  title,
  subtitle,
  children,
  testID,
}: {
  title: string;
  subtitle?: string;
  children: ReactNode;
  testID?: string;
}) {
  const [isOpen, setOpen] = useState(false);

  return (
    <Card>
      <ListRow
        title={title}
        subtitle={subtitle}
        aria-expanded={isOpen}
        trailing={<Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color="v3TextMuted" />}
        onPress={() => setOpen(!isOpen)}
        testID={testID}
      />
      {isOpen && children}
    </Card>
  );
}
