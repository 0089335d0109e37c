import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { SecondaryButton } from '@design/buttons/SecondaryButton';
import { ChipGroup } from '@design/choices/ChipGroup';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { SearchField } from '@design/forms/SearchField';
import { TextField } from '@design/forms/TextField';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { uniqueBy } from '@/core/values/lists';
import {
  buildCustomOtherInterestCluster,
  localizeInterestLabel,
  PRESET_PROFILE_INTEREST_CLUSTERS,
} from '@/domain/onboarding/interestCatalog';
import type { Profile, ProfileTribe } from '@/domain/profile/profile';
import { filterProfileTribeCatalog, suggestProfileTribes } from '@/domain/profile/taste/tribeCatalog';
import { TRIBE_GROUP_IDS, TRIBE_GROUPS, type TribeGroupId } from '@/domain/profile/taste/tribeTables';
import type { FanPassportEditor } from '@/hooks/profile/useFanPassportEditor';

import { ScenePassportPreferencesSection } from './ScenePassportPreferencesSection';

const CUSTOM_INTEREST_MAX_LENGTH = 48;

export function SceneSection({ profile, draft, edit }: FanPassportEditor & { profile: Profile }) {
  return (
    <>
      <Interests draft={draft} edit={edit} />
      <ScenePassportPreferencesSection
        value={draft.scenePassport}
        onChange={(scenePassport) => edit({ scenePassport })}
      />
      <FanPassportTribesSection
        teams={profile.worldCupTeams}
        cityName={draft.location}
        tribes={draft.tribes}
        onChange={(tribes) => edit({ tribes })}
      />
    </>
  );
}

function Interests({ draft: { interestClusters }, edit }: Pick<FanPassportEditor, 'draft' | 'edit'>) {
  const { t } = useAppTranslation();
  const [typed, setTyped] = useState('');
  const [error, setError] = useState<string>();
  const offered = uniqueBy([...PRESET_PROFILE_INTEREST_CLUSTERS, ...interestClusters], ({ id }) => id);

  function toggle(id: string) {
    const others = interestClusters.filter((interest) => interest.id !== id);
    const added = others.length === interestClusters.length ? offered.filter((one) => one.id === id) : [];
    edit({ interestClusters: [...others, ...added] });
  }

  function addOwn() {
    const own = buildCustomOtherInterestCluster(typed);
    const isKnown = interestClusters.some(({ label }) => label.toLowerCase() === own?.label.toLowerCase());
    if (!own || isKnown) {
      setError(t(`profile.fanPassportEdit.${own ? 'alreadyAddedBody' : 'addSceneBody'}`));
      return;
    }
    setTyped('');
    edit({ interestClusters: [...interestClusters, own] });
  }

  return (
    <>
      <ChipGroup
        title={t('profile.fanPassportEdit.interests')}
        choices={offered.map(({ id, label }) => ({
          value: id,
          label: localizeInterestLabel({ id: id.replace(/^int-/, ''), label }, t),
        }))}
        values={interestClusters.map(({ id }) => id)}
        onToggle={toggle}
      />
      <View style={styles.own}>
        <TextField
          label={t('profile.fanPassportEdit.otherInterestHint')}
          value={typed}
          maxLength={CUSTOM_INTEREST_MAX_LENGTH}
          error={error}
          onChangeText={(text) => {
            setError(undefined);
            setTyped(text);
          }}
          onSubmitEditing={addOwn}
        />
        <SecondaryButton label={t('common.add')} disabled={!typed.trim()} onPress={addOwn} />
      </View>
    </>
  );
}

interface FanPassportTribesSectionProps {
  tribes: readonly ProfileTribe[];
  teams: Profile['worldCupTeams'];
  cityName: string;
  onChange: (tribes: ProfileTribe[]) => void;
}

const codesOf = (...teams: ({ code: string } | undefined)[]) => teams.flatMap((team) => team?.code ?? []);

function FanPassportTribesSection({ tribes, teams, cityName, onChange }: FanPassportTribesSectionProps) {
  const { t } = useAppTranslation();
  const [search, setSearch] = useState('');
  const [shownGroup, setShownGroup] = useState<TribeGroupId | 'all'>('all');
  const { primaryTeam, followedTeams, primaryClubTeam, clubTeams = [] } = teams;
  const suggested = suggestProfileTribes({
    nationalTeamCodes: codesOf(primaryTeam, ...followedTeams),
    clubTeamCodes: codesOf(primaryClubTeam, ...clubTeams),
    cityName,
  });
  const groups = useMemo(() => filterProfileTribeCatalog(search), [search]);
  const shownGroups = groups.filter(({ id }) => shownGroup === 'all' || id === shownGroup);

  function toggle(id: string, { tribe }: { tribe: ProfileTribe }) {
    const others = tribes.filter((one) => one.id !== id);
    onChange(others.length === tribes.length ? [...others, tribe] : others);
  }
  const asChoices = (list: readonly ProfileTribe[]) =>
    uniqueBy(list, ({ id }) => id).map((tribe) => ({
      value: tribe.id,
      label: translateKnownCopy(tribe.name, t),
      tribe,
    }));
  const chosen = tribes.map(({ id }) => id);

  return (
    <>
      <SectionHeader
        title={t('profile.fanPassportEdit.tribes')}
        subtitle={t('profile.fanPassportEdit.tribesHint')}
      />
      <ChipGroup
        title={t('profile.fanPassportEdit.yourTribes')}
        choices={asChoices(tribes)}
        values={chosen}
        onToggle={toggle}
      />
      <ChipGroup
        title={t('profile.fanPassportEdit.suggestedForYou')}
        choices={asChoices(suggested.filter(({ id }) => !chosen.includes(id)))}
        values={chosen}
        onToggle={toggle}
      />
      <SearchField
        placeholder={t('profile.fanPassportEdit.searchTribes')}
        value={search}
        onChangeText={setSearch}
      />
      <ChoiceRail
        bleeds
        label={t('profile.fanPassportEdit.tribes')}
        choices={[
          { value: 'all', label: t('profile.fanPassportEdit.allTribes') },
          ...TRIBE_GROUP_IDS.map((id) => ({
            value: id,
            label: translateKnownCopy(TRIBE_GROUPS[id].title, t),
          })),
        ]}
        value={shownGroup}
        onChange={setShownGroup}
        testID="edit-passport-tribe-groups"
      />
      {shownGroups.length === 0 && (
        <Text variant="supporting" color="v3TextSecondary">
          {t('forms.choice.noMatches')}
        </Text>
      )}
      {shownGroups.map(({ id, title, tribes: offered }) => (
        <ChipGroup
          key={id}
          title={translateKnownCopy(title, t)}
          choices={asChoices(offered.filter((tribe) => !chosen.includes(tribe.id)))}
          values={chosen}
          onToggle={toggle}
        />
      ))}
    </>
  );
}

const styles = StyleSheet.create({ own: { gap: 8 } });
