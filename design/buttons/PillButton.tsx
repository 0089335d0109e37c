import type { ReactNode } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useResponsive } from '../layout/useResponsive';
import { Text } from '../text/Text';
import { AuthOnboardingTypography, resolveAuthButtonTypography } from '../tokens/authOnboarding';
import { Spacing } from '../tokens/spacing';
import { resolveEventActionLabelTextProps } from './eventActionLabel';
import { Touchable } from './Touchable';

export interface PillButtonProps {
  label: string;
  onPress: () => void;
  size?: 'default' | 'large';
  labelLayout?: 'default' | 'eventAction';
  disabled?: boolean;
  busy?: boolean;
  leadingIcon?: ReactNode;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  testID?: string;
}

export function PillButton({
  label,
  labelColor,
  size,
  labelLayout,
  leadingIcon,
  accessibilityLabel,
  style,
  labelStyle,
  ...props
}: PillButtonProps & { labelColor: string }) {
  const { t } = useAppTranslation();
  const { rw } = useResponsive();
  const shownLabel = translateKnownCopy(label, t);
  const isLarge = size === 'large';
  const lineRules =
    labelLayout === 'eventAction' ? resolveEventActionLabelTextProps(shownLabel) : { numberOfLines: 2 };

  return (
    <Touchable
      {...props}
      accessibilityLabel={translateKnownCopy(accessibilityLabel, t) ?? shownLabel}
      style={[styles.pill, isLarge && styles.large, style]}
    >
      {leadingIcon ?? (props.busy && <ActivityIndicator aria-hidden color={labelColor} />)}
      <Text
        {...lineRules}
        variant="button"
        style={[
          styles.label,
          isLarge && [resolveAuthButtonTypography(rw), AuthOnboardingTypography.button],
          { color: labelColor },
          lineRules.style,
          labelStyle,
        ]}
      >
        {shownLabel}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 44,
    paddingVertical: 10,
    paddingHorizontal: 20,
    borderRadius: Spacing.pillRadius,
  },
  large: { minHeight: 64, paddingVertical: 18, paddingHorizontal: 24 },
  label: { flexShrink: 1, textAlign: 'center' },
});
