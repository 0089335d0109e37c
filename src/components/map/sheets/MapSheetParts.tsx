import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { Touchable } from '@design/buttons/Touchable';
import type { IconName } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { MOBILE_MIN_TOUCH_TARGET } from '@design/tokens/spacing';

type IconButtonProps = { label: string; icon: IconName; onPress: () => void; testID?: string };

export function MapSheetIconButton({ label, ...button }: IconButtonProps) {
  return <IconButton {...button} variant="plain" accessibilityLabel={label} />;
}

export function MapSheetActionRow({ children }: { children: ReactNode }) {
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      testID="map-sheet-action-row"
      contentContainerStyle={sheet.actions}
    >
      {children}
    </ScrollView>
  );
}

type ActionButtonProps = {
  label: string;
  onPress: () => void;
  variant?: 'primary' | 'secondary';
  testID?: string;
};

export function MapSheetActionButton({ label, onPress, variant = 'secondary', testID }: ActionButtonProps) {
  const styles = useEditionStyles(sheet);
  const isPrimary = variant === 'primary';
  return (
    <Touchable onPress={onPress} testID={testID} style={[styles.button, isPrimary && styles.primary]}>
      <Text variant="button" color={isPrimary ? 'v3OnAccent' : 'v3Text'} numberOfLines={1}>
        {label}
      </Text>
    </Touchable>
  );
}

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

/** Draws nothing without a value. */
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
  actions: { flexGrow: 1, gap: 8, paddingTop: 12, paddingHorizontal: 16 },
  button: {
    flexGrow: 1,
    minWidth: 112,
    minHeight: MOBILE_MIN_TOUCH_TARGET,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 18,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Control,
  },
  primary: { borderColor: Colors.v3Accent, backgroundColor: Colors.v3Accent },
  section: {
    gap: 10,
    paddingVertical: 14,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: Colors.divider,
  },
  sectionTitle: { textTransform: 'uppercase' },
});
