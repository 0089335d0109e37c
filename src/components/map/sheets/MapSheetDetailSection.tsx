import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';

export function MapSheetDetailSection({ title, children }: { title: string; children: ReactNode }) {
  const styles = useEditionStyles(sheet);
  return (
    <View testID="map-sheet-detail-section" style={styles.section}>
      <Text variant="eyebrow" color="v3TextMuted" role="heading" style={styles.sectionTitle}>
        {title}
      </Text>
      {children}
    </View>
  );
}

export function MapSheetDetailRow({
  label,
  value,
  onPress,
}: {
  label: string;
  value?: string | null;
  onPress?: () => void;
}) {
  if (!value) return null;
  const content = (
    <>
      <Text variant="metadata" color="v3TextMuted">
        {label}
      </Text>
      <Text variant="body" color={onPress ? 'v3Accent' : 'v3Text'} numberOfLines={3}>
        {value}
      </Text>
    </>
  );
  return onPress ? (
    <Touchable role="link" onPress={onPress}>
      {content}
    </Touchable>
  ) : (
    <View>{content}</View>
  );
}

const sheet = StyleSheet.create({
  section: {
    gap: 10,
    paddingVertical: 14,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: Colors.divider,
  },
  sectionTitle: { textTransform: 'uppercase' },
});
