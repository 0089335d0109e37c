/*
 * Lets a member pick tribes from a searchable catalogue during onboarding. The search text is
 * local to the screen and only narrows the groups on show, while the picks live in the flow state
 * and outlast any search. Leaving goes to the vibe step whether or not something was picked.
 */
import { useMemo, useState } from 'react';

import { AuthButton } from '@design/buttons/AuthButton';
import { ChipGroup } from '@design/choices/ChipGroup';
import { SearchField } from '@design/forms/SearchField';
import { Badge } from '@design/surfaces/Badge';
import { APP_DISPLAY_NAME } from '@i18n/copy/brand';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { filterOnboardingTribeGroups } from '@/domain/profile/taste/tribeCatalog';
import { useOnboardingFlow } from '@/hooks/onboarding/useOnboardingFlow';

import { OnboardingScrollScreen } from '../parts/OnboardingScrollScreen';

const STEP = 5;

export function TribesScreen() {
  const { t } = useAppTranslation();
  // toggleTribe takes the whole tribe and not its id, which is why each choice below carries its
  // tribe object along with the value and label.
  const { state, toggleTribe, goBack, goOn } = useOnboardingFlow(STEP, '/(onboarding)/interests');
  const [search, setSearch] = useState('');
  // Depends on the search text alone, so toggling a tribe redraws the chips without filtering the
  // catalogue again.
  const groups = useMemo(() => filterOnboardingTribeGroups(search), [search]);
  // Shared by Skip and Continue, so skipping keeps the tribes that were already toggled.
  const leave = () => goOn('/(onboarding)/vibe');

  return (
    <OnboardingScrollScreen
      progress={{ title: t('onboarding.step.tribes'), step: STEP, onBack: goBack, onSkip: leave }}
      title={t('onboarding.scenes.title')}
      subtitle={t('onboarding.tribes.subtitle', { app: APP_DISPLAY_NAME })}
      scrollTestID="onboarding-tribes-scroll"
      footer={<AuthButton label={t('common.continue')} onPress={leave} />}
    >
      <SearchField
        value={search}
        onChangeText={setSearch}
        placeholder={t('onboarding.tribes.searchPlaceholder')}
      />
      {groups.map((group) => (
        <ChipGroup
          key={group.id}
          title={translateKnownCopy(group.title, t)}
          choices={group.tribes.map((tribe) => ({
            value: tribe.id,
            label: translateKnownCopy(tribe.label, t),
            tribe,
          }))}
          values={state.selectedTribes.map(({ id }) => id)}
          onToggle={(_, { tribe }) => toggleTribe(tribe)}
        />
      ))}
      <Badge
        tone="accent"
        label={t('onboarding.tribes.selectedCount', { count: state.selectedTribes.length })}
      />
    </OnboardingScrollScreen>
  );
}
