import { StyleSheet } from 'react-native';

import { useEditionStyles, useTheme } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { buttonGlow } from '../tokens/glows';
import { PillButton, type PillButtonProps } from './PillButton';

const TONES = {
  mint: { fill: 'accent', label: Colors.ovBg },
  lime: { fill: 'accent', label: Colors.ovBg },
  purple: { fill: 'purple', label: Colors.v3PhotoText },
  apple: { fill: 'provider', label: '#000000' },
  google: { fill: 'provider', label: '#000000' },
} as const;

interface PrimaryButtonProps extends PillButtonProps {
  tone?: keyof typeof TONES;
}

export function PrimaryButton({ tone = 'mint', style, ...props }: PrimaryButtonProps) {
  const fills = useEditionStyles(sheet);
  const { recolor } = useTheme();
  const { fill, label } = TONES[tone];
  return (
    <PillButton
      {...props}
      labelColor={recolor(label)}
      style={[fills[fill], props.disabled && styles.unlit, style]}
    />
  );
}

const styles = StyleSheet.create({ unlit: { shadowOpacity: 0, elevation: 0 } });

const sheet = StyleSheet.create({
  accent: { ...buttonGlow, backgroundColor: Colors.ovMint },
  purple: { backgroundColor: Colors.createPurple },
  // The border keeps this button visible on a light background.
  provider: { backgroundColor: '#FFFFFF', borderWidth: 1, borderColor: 'rgba(0, 0, 0, 0.16)' },
});
