import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { AuthOnboardingColors } from '@design/tokens/authOnboarding';
import { MOBILE_MIN_TOUCH_TARGET } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

interface OnboardingProgressHeaderProps {
  title: string;
  step: number;
  totalSteps: number;
  onBack: () => void;
  onSkip?: () => void;
  skipLabel?: string;
  hideBack?: boolean;
  accentColor?: string;
}

export function OnboardingProgressHeader({
  title,
  step,
  totalSteps,
  onBack,
  onSkip,
  skipLabel,
  hideBack = false,
  accentColor = AuthOnboardingColors.brandPrimary,
}: OnboardingProgressHeaderProps) {
  const { t } = useAppTranslation();

  return (
    <View style={styles.header}>
      <View style={styles.row}>
        <View style={styles.side}>
          {!hideBack && (
            <Touchable
              accessibilityLabel={t('common.back')}
              hitSlop={8}
              onPress={onBack}
              style={styles.button}
            >
              <Icon name="chevron-back" size={18} color="v3TextSecondary" />
              <Text variant="navigation" color="v3TextSecondary">
                {t('common.back')}
              </Text>
            </Touchable>
          )}
        </View>
        <Text role="heading" variant="eyebrow" style={[styles.title, { color: accentColor }]}>
          {title}
        </Text>
        <View style={[styles.side, styles.end]}>
          {onSkip && (
            <Touchable
              accessibilityLabel={skipLabel ?? t('a11y.skipOnboarding')}
              onPress={onSkip}
              style={styles.button}
              testID="onboarding-skip-button"
            >
              <Text variant="navigation" color="v3TextSecondary">
                {skipLabel ?? t('a11y.skip')}
              </Text>
            </Touchable>
          )}
        </View>
      </View>
      {step >= 1 && step <= totalSteps && (
        <View
          role="progressbar"
          aria-label={title}
          aria-valuemin={0}
          aria-valuemax={totalSteps}
          aria-valuenow={step}
          style={styles.track}
        >
          <View
            style={[styles.fill, { width: `${(step / totalSteps) * 100}%`, backgroundColor: accentColor }]}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { gap: 6 },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: MOBILE_MIN_TOUCH_TARGET },
  side: { minWidth: 72, alignItems: 'flex-start' },
  end: { alignItems: 'flex-end' },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 2,
    minWidth: MOBILE_MIN_TOUCH_TARGET,
    minHeight: MOBILE_MIN_TOUCH_TARGET,
  },
  title: { flex: 1, textAlign: 'center', textTransform: 'uppercase', letterSpacing: 0.5 },
  track: { height: 4, borderRadius: 2, backgroundColor: AuthOnboardingColors.surfaceControl },
  fill: { height: 4, borderRadius: 2 },
});
