/*
 * Shows the passport built from the answers so far and lets the user finish onboarding or go back
 * to change an answer. The onboarding state feeds both the card and the list of answers below it.
 * Finishing goes through useOnboardingCompletion, which reports progress as isCompleting and an
 * obstacle as block, shown as an error above the button.
 */
import { useRouter } from 'expo-router';

import { AuthButton } from '@design/buttons/AuthButton';
import { InlineError } from '@design/states/InlineError';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { resolveLocalizedCityDisplayName } from '@/domain/geography/localizedCityNames';
import { localizeInterestLabel } from '@/domain/onboarding/interestCatalog';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useOnboardingCompletion } from '@/hooks/onboarding/useOnboardingCompletion';
import { useOnboardingFlow } from '@/hooks/onboarding/useOnboardingFlow';

import { OnboardingScrollScreen } from '../parts/OnboardingScrollScreen';
import { PassportCard } from '../parts/PassportCard';

const STEP = 4;

export function FanPassportPreviewScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  // Changes only the button's label. Guests and signed-in users finish through the same
  // completeOnboarding call.
  const isSignedIn = useSessionOwnerId() !== null;
  const { state, goBack } = useOnboardingFlow(STEP, '/(onboarding)/profile-basics');
  const { completeOnboarding, isCompleting, block, clearBlock } = useOnboardingCompletion();

  // These labels are used twice: as badges on the card, and by their number to tell whether the
  // interests were answered.
  const interests = state.selectedInterests.map((interest) => localizeInterestLabel(interest, t));
  // The order here is the order of the rows. Identity counts as given only with a handle, so a
  // user with just a display name still sees "add" there. The const assertion keeps each slug as a
  // literal type, so edit accepts these three and no other string.
  const answers = [
    {
      slug: 'profile-basics',
      icon: 'person-outline',
      title: t('onboarding.preview.identity'),
      isGiven: Boolean(state.handle),
    },
    {
      slug: 'city',
      icon: 'location-outline',
      title: t('onboarding.preview.city'),
      isGiven: Boolean(state.cityKey),
    },
    {
      slug: 'interests',
      icon: 'heart-outline',
      title: t('onboarding.step.interests'),
      isGiven: interests.length > 0,
    },
  ] as const;

  // The block is cleared before leaving, so that an old error does not remain above the button
  // when the user returns with a changed answer.
  function edit(slug: (typeof answers)[number]['slug']) {
    clearBlock();
    // The slug is the last part of the route, so "city" opens /(onboarding)/city?edit=1. A new
    // slug in the list therefore needs a screen with the same name.
    router.push(`/(onboarding)/${slug}?edit=1`);
  }

  // The rows are disabled while completion runs, so the user cannot open an answer for editing in
  // the middle of it. An empty display name is replaced by a placeholder on the card only; the
  // state is not changed.
  return (
    <OnboardingScrollScreen
      progress={{ title: t('onboarding.step.preview'), step: STEP, onBack: goBack }}
      title={t('onboarding.preview.title')}
      subtitle={t('onboarding.preview.subtitle')}
      scrollTestID="onboarding-preview-scroll"
      footer={
        <>
          <InlineError message={block && t(`onboarding.blocked.${block}`)} />
          <AuthButton
            label={t(isSignedIn ? 'onboarding.preview.finish' : 'onboarding.preview.finishAsGuest')}
            busy={isCompleting}
            onPress={completeOnboarding}
            testID="onboarding-finish-button"
          />
        </>
      }
    >
      <PassportCard
        displayName={state.displayName || t('auth.identity.namePlaceholder')}
        handle={state.handle}
        cityName={state.cityKey && resolveLocalizedCityDisplayName(state.cityKey, t, state.cityName)}
        interests={interests}
      />
      <ListGroup>
        {answers.map(({ slug, icon, title, isGiven }) => (
          <ListRow
            key={slug}
            icon={icon}
            title={title}
            value={t(isGiven ? 'common.edit' : 'onboarding.preview.add')}
            disabled={isCompleting}
            onPress={() => edit(slug)}
          />
        ))}
      </ListGroup>
    </OnboardingScrollScreen>
  );
}
