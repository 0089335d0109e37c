import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';

import { useResponsive } from '@design/layout/useResponsive';
import { Text } from '@design/text/Text';
import { AuthOnboardingTypography, resolveAuthLegalTypography } from '@design/tokens/authOnboarding';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { openLegalUrl } from '@/services/shell/externalPages';

interface LegalConsentProps {
  style?: StyleProp<TextStyle>;
  testID?: string;
}

export function LegalConsent({ style, testID = 'auth-scene-legal-footer' }: LegalConsentProps) {
  const { t } = useAppTranslation();
  const { rw } = useResponsive();
  const link = (page: 'terms' | 'privacy', label: string) => (
    <Text role="link" color="v3Accent" style={styles.link} onPress={() => void openLegalUrl(page)}>
      {/* Non-breaking spaces keep the link on one line: the underline of a wrapped link runs past the line's
          end. */}
      {label.replaceAll(' ', '\u00a0')}
    </Text>
  );

  return (
    <Text
      variant="supporting"
      color="v3TextSecondary"
      maxFontSizeMultiplier={2}
      style={[resolveAuthLegalTypography(rw), style]}
      testID={testID}
    >
      {t('auth.legalAgreePrefix')} {link('terms', t('auth.terms'))} {t('auth.legalAgreeMiddle')}{' '}
      {link('privacy', t('auth.privacyPolicy'))}
      {t('auth.legalAgreeSuffix')}
    </Text>
  );
}

const styles = StyleSheet.create({
  link: { ...AuthOnboardingTypography.legalLink, textDecorationLine: 'underline' },
});
