import { StyleSheet } from 'react-native';

import { useEditionColors, useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { buttonGlow, softBorder } from '../tokens/glows';
import { PillButton, type PillButtonProps } from './PillButton';

interface SecondaryButtonProps extends PillButtonProps {
  variant?: keyof typeof sheet;
}

export function SecondaryButton({ variant = 'surface', style, ...props }: SecondaryButtonProps) {
  const variants = useEditionStyles(sheet);
  const colors = useEditionColors();
  return <PillButton {...props} labelColor={colors.ovText} style={[variants[variant], style]} />;
}

const sheet = StyleSheet.create({
  surface: { backgroundColor: Colors.ovPanel, borderWidth: 1, borderColor: Colors.divider },
  outline: { ...softBorder, ...buttonGlow, backgroundColor: Colors.ovPanel },
  outlineOnDark: { ...softBorder, backgroundColor: Colors.ovBg },
});
