import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';

import rooftopPicture from '@assets/entry/rooftop.jpg';
import { AuthButton } from '@design/buttons/AuthButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import { useProviderSignIn } from '@/hooks/auth/useProviderSignIn';

import { AuthSceneLayout } from '../frame/AuthSceneLayout';
import { ScenePicture } from '../frame/ScenePicture';
import { AuthMethodButtons } from './AuthMethodButtons';

export function SignInScreen({ intent = 'signin' }: { intent?: 'signin' | 'signup' }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const methods = useProviderSignIn({ intent });
  const isSignUp = intent === 'signup';

  return (
    <AuthSceneLayout
      title={t(isSignUp ? 'auth.createAccountTitle' : 'auth.welcomeBack')}
      subtitle={t(isSignUp ? 'auth.createAccountFromOnboardingSubtitle' : 'auth.getIntoScene')}
      showFeatureIcons={isSignUp}
      brandMarkTestID="sign-in-ov-mark"
      legalFooterTestID="sign-in-legal-footer"
      footer={
        <>
          <AuthMethodButtons {...methods} />
          {isSignUp ? (
            <AuthButton
              variant="secondary"
              label={t('auth.alreadyHaveAccountSignIn')}
              onPress={() => router.replace(AUTH_ROUTES.signIn)}
              testID="sign-in-switch-to-signin"
            />
          ) : (
            <AuthButton
              variant="secondary"
              label={t('auth.createAccount')}
              accessibilityLabel={t('auth.createAccountA11y')}
              onPress={() => router.push('/(auth)/magic-link?intent=signup')}
            />
          )}
        </>
      }
    >
      <ScenePicture source={rooftopPicture} style={styles.picture} />
    </AuthSceneLayout>
  );
}

const styles = StyleSheet.create({ picture: { flexGrow: 1, minHeight: 96 } });
