import { router } from 'expo-router';

import { AuthButton } from '@design/buttons/AuthButton';
import { GhostButton } from '@design/buttons/GhostButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { Screen } from '@design/layout/Screen';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { OnboardingScrollScreen } from '@/components/onboarding/parts/OnboardingScrollScreen';
import type { RouteHref } from '@/domain/shell/routeHref';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useContactDiscovery } from '@/hooks/social/useContactDiscovery';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { ContactDiscoverabilitySwitch } from './ContactDiscoverabilitySwitch';
import { ContactDiscoveryBody } from './ContactDiscoveryBody';

interface ContactDiscoveryScreenProps {
  continueRoute: RouteHref;
  progress?: { step: number; totalSteps: number };
}

export function ContactDiscoveryScreen({ continueRoute, progress }: ContactDiscoveryScreenProps) {
  const { t } = useAppTranslation();
  const memberId = useConfirmedMemberId();
  const discovery = useContactDiscovery();

  const stepLabel = t('copy.CONTACT_DISCOVERY_COPY.stepLabel');
  const heading = {
    title: t('copy.CONTACT_DISCOVERY_COPY.title'),
    subtitle: t('copy.CONTACT_DISCOVERY_COPY.intro'),
  };
  const onBack = () => goBackOrHome(router);
  function goOn() {
    if (progress) router.push(continueRoute);
    else if (router.canGoBack()) router.back();
    else router.replace(continueRoute);
  }

  const content = (
    <>
      <ContactDiscoveryBody {...discovery} opensProfiles={!progress} />
      {memberId && <ContactDiscoverabilitySwitch />}
    </>
  );
  const MainButton = progress ? AuthButton : OvActionButton;
  const footer =
    discovery.phase === 'intro' ? (
      <>
        <MainButton
          label={t('copy.CONTACT_DISCOVERY_COPY.allowButton')}
          onPress={() => void discovery.allow()}
        />
        <GhostButton label={t('copy.CONTACT_DISCOVERY_COPY.notNowButton')} onPress={goOn} />
      </>
    ) : (
      <MainButton label={t(progress ? 'common.continue' : 'common.done')} onPress={goOn} />
    );

  return progress ? (
    <OnboardingScrollScreen {...heading} progress={{ ...progress, title: stepLabel, onBack }} footer={footer}>
      {content}
    </OnboardingScrollScreen>
  ) : (
    <Screen {...heading} eyebrow={stepLabel} onBack={onBack} footer={footer} testID="contact-discovery">
      {content}
    </Screen>
  );
}
