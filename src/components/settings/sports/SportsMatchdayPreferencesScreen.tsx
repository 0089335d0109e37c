/*
 * Loads the profile on focus, then lets a person edit a draft of their sports and team
 * preferences. The panels send complete values up, and change puts them into the draft, so the
 * profile store sees nothing until save. Saving sends interests and teams in one call. On failure
 * the form stays open with an error; on success it releases the leave guard and goes back.
 */
import { useFocusEffect, useRouter } from 'expo-router';
import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChipGroup } from '@design/choices/ChipGroup';
import { SwitchRow } from '@design/forms/SwitchRow';
import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { unique } from '@/core/values/lists';
import type { Profile } from '@/domain/profile/profile';
import { mergeTeamEdits } from '@/domain/sports/preferences/mergeTeamEdits';
import { hasFootballTeamSelections } from '@/domain/sports/preferences/profileWorldCupTeams';
import {
  mergeSportsInterests,
  selectedSportsInterestIds,
  SPORTS_INTEREST_CATALOG,
  SPORTS_INTEREST_IDS,
  type SportsInterestId,
} from '@/domain/sports/preferences/sportInterests';
import {
  dropFavoritesOfOtherSports,
  profileSportPreference,
} from '@/domain/sports/preferences/sportPreferences';
import { useEdits } from '@/hooks/forms/useEdits';
import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import { useInSight } from '@/hooks/shell/useInSight';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { saveProfileDraft } from '@/stores/profile/saveProfileDraft';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { showToast } from '@/stores/shell/useAppToastStore';

import { ExpandablePanel } from './ExpandablePanel';
import { FanPassportTeamPreferencesSection } from './FanPassportTeamPreferencesSection';
import { SportDetailPreferenceCard } from './SportDetailPreferenceCard';

const FOOTBALL: SportsInterestId = 'football_soccer';

/**
 * Kept outside the component so that its identity is stable: useFocusEffect runs again when its
 * callback changes, so an inline function would reload on each render. It returns nothing, since
 * an effect may only return a cleanup function, not a promise.
 */
function loadProfile() {
  void useProfileStore.getState().loadProfile();
}

export function SportsMatchdayPreferencesScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const profile = useProfileStore((state) => state.profile);
  const isLoading = useProfileStore((state) => state.isLoading);
  useFocusEffect(loadProfile);
  // The key gives a different profile a fresh form, while reloading the same profile keeps the
  // current one mounted. A profile already in the store is shown even during a reload.
  if (profile) return <PreferencesForm key={profile.id} profile={profile} />;

  return (
    <Screen title={t('settings.sportsMatchday.title')} onBack={() => goBackOrHome(router)}>
      {isLoading ? (
        <LoadingState variant="spinner" />
      ) : (
        <EmptyState
          variant="card"
          icon="football-outline"
          title={t('settings.sportsMatchday.noProfileTitle')}
          body={t('settings.sportsMatchday.noProfileBody')}
          actionLabel={t('common.tryAgain')}
          onAction={loadProfile}
        />
      )}
    </Screen>
  );
}

function PreferencesForm({ profile }: { profile: Profile }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const isInSight = useInSight();
  const isSaving = useProfileStore((state) => state.isSaving);
  // The draft starts from the profile. Teams get their own merge function, while sports have none.
  const { form, hasChanges, change } = useEdits(
    { sports: selectedSportsInterestIds(profile.interestClusters), teams: profile.worldCupTeams },
    { teams: mergeTeamEdits },
  );
  const { sports, teams } = form;
  const [hasFailed, setHasFailed] = useState(false);
  // Also ask before leaving while the changes are being saved, because the save may still fail.
  const release = useLeaveGuard(hasChanges || isSaving);
  // Translated once here, because the chips and the panel titles both need these names.
  const names = SPORTS_INTEREST_CATALOG.map(({ id, icon, translationKey }) => ({
    id,
    icon,
    name: t(`settings.sportsMatchday.sports.${translationKey}`),
  }));

  async function save() {
    setHasFailed(false);
    // Selected football teams imply an interest in football, so it is added even if its chip is
    // off. When the chip is on, unique keeps a single copy.
    const selectedIds = hasFootballTeamSelections(teams) ? unique([...sports, FOOTBALL]) : sports;
    const interestClusters = mergeSportsInterests({ current: profile.interestClusters, selectedIds });
    // Favorites are dropped against selectedIds, not sports, so that football counts when it was
    // added above. This happens only at save, so turning a sport off and on again before that
    // keeps its edited preferences. The revision goes up by one with each attempt's payload: a
    // missing one becomes 1, and 4 becomes 5.
    const worldCupTeams = {
      ...teams,
      sportPreferences: dropFavoritesOfOtherSports(teams.sportPreferences, selectedIds),
      revision: (teams.revision ?? 0) + 1,
    };
    const result = await saveProfileDraft({ interestClusters, worldCupTeams }, 'sportsMatchday');
    // Stops before the release, so the guard still protects the unsaved draft and the person can
    // try again.
    if (!result.ok) return setHasFailed(true);
    // Must come before navigating, or the guard could still ask about leaving after a successful
    // save.
    release();
    showToast(t('settings.sportsMatchday.saved'));
    // The person may have moved elsewhere during the await. Going back then would close a screen
    // they chose to open.
    if (isInSight()) goBackOrHome(router);
  }

  function toggleSport(sport: SportsInterestId) {
    // Keeps an id if exactly one of the two tests holds: it was selected, or it is the one
    // pressed. With A selected, pressing B keeps both, and pressing A drops A. The result follows
    // the order of SPORTS_INTEREST_IDS, not the order of the presses.
    change({ sports: SPORTS_INTEREST_IDS.filter((id) => sports.includes(id) !== (id === sport)) });
  }

  // Detail panels follow the sports in the draft, so a sport's panel appears or disappears as soon
  // as its chip is pressed, before saving.
  return (
    <Screen
      title={t('settings.sportsMatchday.title')}
      onBack={() => goBackOrHome(router)}
      footer={
        <>
          <InlineError message={hasFailed ? t('settings.sportsMatchday.saveFailed') : undefined} />
          <OvActionButton
            label={t('common.save')}
            busy={isSaving}
            disabled={!hasChanges}
            onPress={() => void save()}
            testID="sports-matchday-save"
          />
        </>
      }
      testID="sports-matchday-screen"
    >
      <Text variant="body" color="v3TextSecondary">
        {t('settings.sportsMatchday.subtitle')}
      </Text>
      <ChipGroup
        title={t('settings.sportsMatchday.choose')}
        choices={names.map(({ id, icon, name }) => ({ value: id, label: `${icon} ${name}` }))}
        values={sports}
        onToggle={toggleSport}
        testID="sports-matchday-sports"
      />
      <SwitchRow
        title={t('known.matchAlertsAndUpdates')}
        value={teams.preferences.matchAlertsAndUpdates}
        onValueChange={(matchAlertsAndUpdates) =>
          change({ teams: { ...teams, preferences: { ...teams.preferences, matchAlertsAndUpdates } } })
        }
        testID="sports-matchday-alerts"
      />
      <ExpandablePanel
        title={t('settings.sportsMatchday.teams')}
        subtitle={t('settings.sportsMatchday.teamsHint')}
        testID="sports-matchday-teams"
      >
        <FanPassportTeamPreferencesSection teams={teams} onChange={(edited) => change({ teams: edited })} />
      </ExpandablePanel>
      {names
        .filter(({ id }) => sports.includes(id))
        .map(({ id, icon, name }) => (
          <ExpandablePanel key={id} title={`${icon} ${name}`} testID={`sports-matchday-panel-${id}`}>
            <SportDetailPreferenceCard
              sportId={id}
              sportLabel={name}
              preference={profileSportPreference(teams.sportPreferences, id)}
              onChange={(preference) =>
                change({
                  teams: { ...teams, sportPreferences: { ...teams.sportPreferences, [id]: preference } },
                })
              }
            />
          </ExpandablePanel>
        ))}
    </Screen>
  );
}
