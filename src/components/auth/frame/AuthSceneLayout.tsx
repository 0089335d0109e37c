import type { ComponentProps, ReactNode } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { KeyboardAvoider } from '@design/keyboard/KeyboardAvoider';
import { resolveFrameSyncedKeyboardDismissMode } from '@design/keyboard/keyboardDismissMode';
import { useResponsive } from '@design/layout/useResponsive';
import { Text } from '@design/text/Text';
import { AuthOnboardingColors } from '@design/tokens/authOnboarding';
import { APP_DISPLAY_NAME } from '@i18n/copy/brand';

import { BrandAppIcon } from './BrandAppIcon';
import { DarkScene } from './DarkScene';
import { LegalConsent } from './LegalConsent';
import { OnboardingProgressHeader } from './OnboardingProgressHeader';
import { SceneHeading } from './SceneHeading';
import { useSceneInsets } from './useSceneInsets';
import { WelcomeFeatureHighlights } from './WelcomeFeatureHighlights';

interface AuthSceneLayoutProps extends ComponentProps<typeof SceneHeading> {
  children?: ReactNode;
  headline?: ReactNode;
  progressHeader?: ComponentProps<typeof OnboardingProgressHeader>;
  footer?: ReactNode;
  showBrand?: boolean;
  showFeatureIcons?: boolean;
  showLegalFooter?: boolean;
  keyboardAware?: boolean;
  brandMarkTestID?: string;
  legalFooterTestID?: string;
  contentStyle?: StyleProp<ViewStyle>;
}

export function AuthSceneLayout({
  children,
  headline,
  progressHeader,
  footer,
  showBrand = true,
  showFeatureIcons = false,
  showLegalFooter = true,
  keyboardAware = false,
  brandMarkTestID = 'auth-scene-ov-mark',
  legalFooterTestID,
  contentStyle,
  ...heading
}: AuthSceneLayoutProps) {
  const { rh } = useResponsive();
  const insets = useSceneInsets();

  const scene = (
    <ScrollView
      contentContainerStyle={[styles.content, insets, { gap: rh(2.4, 16, 22) }, contentStyle]}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode={keyboardAware ? resolveFrameSyncedKeyboardDismissMode() : 'none'}
      showsVerticalScrollIndicator={false}
    >
      {progressHeader && <OnboardingProgressHeader {...progressHeader} />}
      {showBrand && <Wordmark testID={brandMarkTestID} />}
      {headline ?? <SceneHeading {...heading} />}
      {children ? <View style={styles.body}>{children}</View> : null}
      {showFeatureIcons && <WelcomeFeatureHighlights />}
      <View style={[styles.bottom, { gap: rh(2, 14, 22) }]}>
        {footer ? <View style={styles.footer}>{footer}</View> : null}
        {showLegalFooter && <LegalConsent testID={legalFooterTestID} style={styles.legal} />}
      </View>
    </ScrollView>
  );

  return <DarkScene>{keyboardAware ? <KeyboardAvoider>{scene}</KeyboardAvoider> : scene}</DarkScene>;
}

function Wordmark({ testID }: { testID: string }) {
  return (
    <View style={styles.wordmark} testID={testID}>
      <View aria-hidden>
        <BrandAppIcon variant="mark" size={28} />
      </View>
      <Text variant="photoTitle" color="v3Accent" maxFontSizeMultiplier={1.6}>
        {APP_DISPLAY_NAME}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1 },
  wordmark: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
  body: { flexGrow: 1, gap: 14 },
  bottom: { marginTop: 'auto' },
  footer: { gap: 10 },
  legal: {
    paddingTop: 12,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: AuthOnboardingColors.borderSubtle,
  },
});
