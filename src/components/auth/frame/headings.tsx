import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';

import { useResponsive } from '@design/layout/useResponsive';
import { Text } from '@design/text/Text';
import {
  AuthOnboardingColors,
  AuthOnboardingTypography,
  resolveAuthDisplayTypography,
  resolveAuthSubtitleTypography,
} from '@design/tokens/authOnboarding';

type HeadingProps = ComponentProps<typeof Text>;

export function OnboardingTitle({ style, ...props }: HeadingProps) {
  const { rw } = useResponsive();
  return (
    <Text
      role="heading"
      variant="display"
      maxFontSizeMultiplier={2}
      {...props}
      style={[styles.title, resolveAuthDisplayTypography(rw), style]}
    />
  );
}

export function OnboardingSubtitle({ style, ...props }: HeadingProps) {
  const { rw } = useResponsive();
  return (
    <Text
      variant="body"
      maxFontSizeMultiplier={2}
      {...props}
      style={[styles.subtitle, resolveAuthSubtitleTypography(rw), style]}
    />
  );
}

const styles = StyleSheet.create({
  title: {
    ...AuthOnboardingTypography.display,
    alignSelf: 'stretch',
    color: AuthOnboardingColors.textPrimary,
  },
  subtitle: {
    ...AuthOnboardingTypography.subtitle,
    alignSelf: 'stretch',
    color: AuthOnboardingColors.textSecondary,
  },
});
