import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { PrimaryButton } from '@design/buttons/PrimaryButton';
import { SecondaryButton } from '@design/buttons/SecondaryButton';
import { Icon } from '@design/media/Icon';
import { AuthOnboardingLayout } from '@design/tokens/authOnboarding';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { shouldShowAuthProvider, type SignInMethod } from '@/services/auth/methods/providerSignIn';

import { AppleGlyph, GoogleGlyph } from './providerGlyphs';

const METHODS = [
  {
    id: 'apple',
    name: 'apple',
    tone: 'apple',
    mark: <AppleGlyph />,
    label: 'auth.continueWithApple',
    busyLabel: 'auth.connectingWithApple',
  },
  {
    id: 'google',
    name: 'google',
    tone: 'google',
    mark: <GoogleGlyph />,
    label: 'auth.continueWithGoogle',
    busyLabel: 'auth.connectingWithGoogle',
  },
  {
    id: 'email_magic_link',
    name: 'email',
    tone: 'mint',
    mark: <Icon name="mail" size={18} color="ovBg" />,
    label: 'auth.continueWithEmail',
    busyLabel: 'auth.continueWithEmail',
  },
  {
    id: 'phone',
    name: 'phone',
    // A secondary button, because the e-mail button is always there as the main one.
    tone: null,
    mark: <Icon name="call" size={18} color="v3Accent" />,
    label: 'auth.continueWithPhone',
    busyLabel: 'auth.continueWithPhone',
  },
] as const;

interface AuthMethodButtonsProps {
  onSelectProvider: (method: SignInMethod) => void;
  loadingProvider: SignInMethod | null;
  onContinueBrowsing?: () => void;
  browsingLabel?: string;
}

export function AuthMethodButtons({
  onSelectProvider,
  loadingProvider,
  onContinueBrowsing,
  browsingLabel,
}: AuthMethodButtonsProps) {
  const { t } = useAppTranslation();
  const offered = METHODS.filter(({ id }) => id === 'email_magic_link' || shouldShowAuthProvider(id));

  return (
    <View style={styles.stack}>
      {offered.map(({ id, name, tone, mark, label, busyLabel }) => {
        const isBusy = id === loadingProvider;
        const button = {
          label: t(isBusy ? busyLabel : label),
          leadingIcon: isBusy ? undefined : mark,
          busy: isBusy,
          disabled: loadingProvider !== null,
          onPress: () => onSelectProvider(id),
          style: styles.button,
          testID: `auth-sign-in-${name}-button`,
        };
        return tone ? (
          <PrimaryButton key={id} tone={tone} {...button} />
        ) : (
          <SecondaryButton key={id} {...button} />
        );
      })}
      {onContinueBrowsing && (
        <GhostButton
          label={browsingLabel ?? t('auth.continueBrowsing')}
          disabled={loadingProvider !== null}
          onPress={onContinueBrowsing}
          testID="auth-continue-browsing-button"
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  stack: { gap: 10 },
  button: { minHeight: AuthOnboardingLayout.controlMinHeight },
});
