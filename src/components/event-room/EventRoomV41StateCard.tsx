import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { Card } from '@design/surfaces/Card';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';

type StateCardProps = { eyebrow: string; title: string; body: string; testID: string; children?: ReactNode };

export function EventRoomV41StateCard({ eyebrow, title, body, testID, children }: StateCardProps) {
  return (
    <Card style={styles.card} testID={testID}>
      <OvEyebrow>{eyebrow}</OvEyebrow>
      <Text role="heading" variant="action">
        {title}
      </Text>
      <Text variant="supporting" color="v3TextSecondary">
        {body}
      </Text>
      {children}
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: 8 } });
