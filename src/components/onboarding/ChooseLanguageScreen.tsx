import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AuthButton } from '@design/buttons/AuthButton';
import { Icon } from '@design/media/Icon';
import { AuthOnboardingColors, AuthOnboardingLayout } from '@design/tokens/authOnboarding';
import { listAppLanguageOptions } from '@i18n/languageOptions';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { AuthSceneLayout } from '@/components/auth/frame/AuthSceneLayout';
import { Halo } from '@/components/auth/frame/Halo';
import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useLocaleStore } from '@/stores/settings/useLocaleStore';

import { OnboardingHold } from './OnboardingHold';
import { SelectionButton } from './parts/SelectionButton';

export function ChooseLanguageScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const isSignedIn = useSessionOwnerId() !== null;
  const { language, setLanguage, completeLanguagePrompt } = useLocaleStore();
  const [isContinuing, setIsContinuing] = useState(false);

  async function confirm() {
    setIsContinuing(true);
    // If the language can't be stored, it is still used until the app restarts.
    await setLanguage(language).catch(() => {});
    await completeLanguagePrompt().catch(() => {});
    router.replace(AUTH_ROUTES.welcome);
  }

  const preview = (code: string) => setLanguage(code, { persist: false, syncProfile: false }).catch(() => {});

  if (isSignedIn) return <OnboardingHold testID="choose-language-authenticated-loading" />;

  return (
    <AuthSceneLayout
      title={t('language.chooseTitle')}
      subtitle={t('language.chooseSubtitle')}
      brandMarkTestID="choose-language-ov-mark"
      footer={
        <>
          <View
            role="radiogroup"
            aria-label={t('language.chooseTitle')}
            style={styles.panel}
            testID="choose-language-options-panel"
          >
            {listAppLanguageOptions(t).map(({ code, nativeLabel }) => (
              <SelectionButton
                key={code}
                label={nativeLabel}
                selected={code === language}
                onPress={() => void preview(code)}
                testID={`choose-language-option-${code}`}
              />
            ))}
          </View>
          <AuthButton
            label={t('common.continue')}
            disabled={isContinuing}
            onPress={confirm}
            testID="choose-language-continue-button"
          />
        </>
      }
    >
      <Halo optional>
        <Icon name="language" size={44} color="v3Accent" />
      </Halo>
    </AuthSceneLayout>
  );
}

const styles = StyleSheet.create({
  panel: {
    gap: AuthOnboardingLayout.optionGap,
    marginBottom: 8,
    padding: AuthOnboardingLayout.optionPanelPadding,
    borderRadius: AuthOnboardingLayout.optionPanelRadius,
    borderWidth: 1,
    borderColor: AuthOnboardingColors.panelBorder,
    backgroundColor: AuthOnboardingColors.surfacePanel,
  },
});
