import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useKeyboardVisibility } from '../keyboard/keyboardSignals';
import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { Spacing } from '../tokens/spacing';
import { resolveComposerBottomInset } from './safeArea';

interface ScreenFooterProps {
  children: ReactNode;
  bottomPadding: number;
}

export function ScreenFooter({ children, bottomPadding }: ScreenFooterProps) {
  const styles = useEditionStyles(sheet);
  const inset = resolveComposerBottomInset(useSafeAreaInsets().bottom, useKeyboardVisibility());
  return <View style={[styles.footer, { paddingBottom: inset + bottomPadding }]}>{children}</View>;
}

const sheet = StyleSheet.create({
  footer: {
    gap: Spacing.formGap,
    paddingTop: 12,
    paddingHorizontal: Spacing.screenPadding,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.divider,
    backgroundColor: Colors.bgPrimary,
  },
});
