import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { Touchable } from '@design/buttons/Touchable';
import { Rail } from '@design/layout/Rail';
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
    <Rail testID="map-sheet-action-row" contentContainerStyle={sheet.actions}>
      {children}
    </Rail>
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

const sheet = StyleSheet.create({
  actions: { flexGrow: 1, paddingTop: 12 },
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
});
