import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@design/text/Text';

import { PulseSectionHeader } from '../parts/PulseSectionHeader';

export interface PulseStripSectionProps extends ComponentProps<typeof PulseSectionHeader> {
  emptyMessage?: string;
  testID?: string;
}

export function PulseStripSection({
  isEmpty,
  emptyMessage,
  testID,
  children,
  onActionPress,
  actionLabel,
  title,
}: PulseStripSectionProps & { isEmpty: boolean; children: ReactNode }) {
  if (isEmpty && !emptyMessage) return null;

  return (
    <View style={styles.section} testID={testID}>
      <PulseSectionHeader
        title={title}
        actionLabel={onActionPress && actionLabel}
        onActionPress={onActionPress}
      />
      {isEmpty ? (
        <Text variant="supporting" color="v3TextSecondary" testID={testID && `${testID}-empty`}>
          {emptyMessage}
        </Text>
      ) : (
        children
      )}
    </View>
  );
}

const styles = StyleSheet.create({ section: { gap: 12, marginTop: 8 } });
