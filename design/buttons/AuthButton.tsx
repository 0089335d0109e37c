import { StyleSheet } from 'react-native';

import { useEditionStyles } from '../theme/theme';
import { AuthOnboardingColors, AuthOnboardingLayout } from '../tokens/authOnboarding';
import type { PillButtonProps } from './PillButton';
import { PrimaryButton } from './PrimaryButton';
import { SecondaryButton } from './SecondaryButton';

interface AuthButtonProps extends Omit<PillButtonProps, 'size' | 'labelLayout' | 'labelStyle'> {
  variant?: 'primary' | 'secondary';
}

export function AuthButton({ variant = 'primary', leadingIcon, style, ...props }: AuthButtonProps) {
  const styles = useEditionStyles(sheet);
  if (variant === 'primary')
    return <PrimaryButton {...props} leadingIcon={leadingIcon} style={[styles.control, style]} />;

  return (
    <SecondaryButton
      {...props}
      variant="outlineOnDark"
      style={[styles.control, styles.secondary, style]}
      labelStyle={styles.secondaryLabel}
    />
  );
}

const sheet = StyleSheet.create({
  control: { minHeight: AuthOnboardingLayout.controlMinHeight },
  secondary: {
    backgroundColor: AuthOnboardingColors.surfaceControl,
    borderColor: AuthOnboardingColors.panelBorder,
  },
  secondaryLabel: { color: AuthOnboardingColors.textPrimary },
});
