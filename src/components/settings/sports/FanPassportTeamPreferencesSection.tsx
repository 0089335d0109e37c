/*
 * Lets a person follow national and club teams without storing the selection itself. Each press
 * builds a new teams value from the current one and hands it to onChange, so the lists change only
 * once the parent passes that value back. The two halves edit the same value but keep their own
 * search text, which lives in local state.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ChipGroup } from '@design/choices/ChipGroup';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { SearchField } from '@design/forms/SearchField';
import { Text } from '@design/text/Text';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { filterClubTeamCatalog, filterNationalTeamsCatalog } from '@/domain/sports/catalogs/catalogFilters';
import { CLUB_LEAGUES } from '@/domain/sports/catalogs/clubTeams';
import { addTeam, listTeams, makeTeamPrimary, removeTeam } from '@/domain/sports/preferences/editTeams';
import { clubTeamToPreference } from '@/domain/sports/preferences/profileWorldCupTeams';
import {
  resolveTeamAlertSettings,
  type TeamScope,
  teamAlertSettingsKey,
} from '@/domain/sports/preferences/teamAlerts';
import type { ProfileWorldCupTeams, TeamPreference } from '@/domain/sports/preferences/teamPreference';
import { useNationalTeamsCatalog } from '@/hooks/sports/useNationalTeamsCatalog';

import { SelectedTeamRow } from './SelectedTeamRow';

/**
 * 'All' stands in front of the real league names and is the one tab whose label is translated.
 * League names are shown as they are.
 */
const LEAGUE_TABS = ['All', ...CLUB_LEAGUES] as const;

/**
 * onChange expects the complete value, not a patch, so an edit has to carry over the parts it
 * leaves alone.
 */
interface TeamPreferencesProps {
  teams: ProfileWorldCupTeams;
  onChange: (teams: ProfileWorldCupTeams) => void;
}

export function FanPassportTeamPreferencesSection(props: TeamPreferencesProps) {
  return (
    <View style={styles.section}>
      <NationalTeams {...props} />
      <ClubTeams {...props} />
    </View>
  );
}

function NationalTeams({ teams, onChange }: TeamPreferencesProps) {
  const { t } = useAppTranslation();
  const [query, setQuery] = useState('');
  const { teams: catalog } = useNationalTeamsCatalog();
  // These codes go to the filter with the query, so that it knows which teams are already
  // followed.
  const chosen = listTeams(teams, 'national').map(({ code }) => code);
  // The filter and the chip labels share this function, so a search can work on the same names
  // that people see.
  const translateName = (name: string) => translateKnownCopy(name, t);

  // No chip is passed as selected, so pressing one means adding that team. Unfollowing happens in
  // the rows above. A team without a flag gets its name alone, because filter(Boolean) drops the
  // missing part before the join and leaves no leading space.
  return (
    <>
      <Text variant="cardTitle">{t('profile.fanPassportEdit.nationalTeams')}</Text>
      <SelectedTeams scope="national" teams={teams} onChange={onChange} />
      <TeamSearch value={query} onChange={setQuery} />
      <ChipGroup
        label={t('profile.fanPassportEdit.nationalTeams')}
        choices={filterNationalTeamsCatalog(catalog, query, chosen, { translateName }).map((team) => ({
          value: team.code,
          label: [team.flagEmoji, translateName(team.label)].filter(Boolean).join(' '),
          team,
        }))}
        values={[]}
        onToggle={(_, { team }) => onChange(addTeam(teams, 'national', { ...team }))}
      />
    </>
  );
}

function ClubTeams({ teams, onChange }: TeamPreferencesProps) {
  const { t } = useAppTranslation();
  const [query, setQuery] = useState('');
  const [leagueTab, setLeagueTab] = useState<(typeof LEAGUE_TABS)[number]>('All');
  // Rebuilt on each render from teams, so a club that was just added or removed is reflected in
  // the next filter call.
  const excludeCodes = new Set(listTeams(teams, 'club').map(({ code }) => code));

  // The league tab and the query go to the filter together. Unlike a national entry, which is
  // copied as it is, a club entry must pass through clubTeamToPreference before it is added.
  return (
    <>
      <Text variant="cardTitle">{t('profile.fanPassportEdit.clubTeams')}</Text>
      <SelectedTeams scope="club" teams={teams} onChange={onChange} />
      <ChoiceRail
        label={t('profile.fanPassportEdit.leagues')}
        choices={LEAGUE_TABS.map((league) => ({
          value: league,
          label: league === 'All' ? t('profile.fanPassportEdit.allLeagues') : league,
        }))}
        value={leagueTab}
        contentContainerStyle={styles.rail}
        onChange={setLeagueTab}
      />
      <TeamSearch value={query} onChange={setQuery} />
      <ChipGroup
        label={t('profile.fanPassportEdit.clubTeams')}
        choices={filterClubTeamCatalog({ query, leagueTab, excludeCodes }).map((team) => ({
          value: team.code,
          label: team.label,
          team,
        }))}
        values={[]}
        onToggle={(_, { team }) => onChange(addTeam(teams, 'club', clubTeamToPreference(team)))}
      />
    </>
  );
}

/**
 * The label doubles as the accessible name, since the placeholder gives way to typed text.
 * Autocorrect is off so that team names are not rewritten while typing.
 */
function TeamSearch({ value, onChange }: { value: string; onChange: (query: string) => void }) {
  const { t } = useAppTranslation();
  const label = t('profile.fanPassportEdit.searchTeams');
  return (
    <SearchField
      placeholder={label}
      accessibilityLabel={label}
      value={value}
      onChangeText={onChange}
      autoCorrect={false}
    />
  );
}

/**
 * The order from listTeams carries meaning: the team at index 0 is shown as primary, and the
 * others as followed. Alert settings sit in one map for both scopes, keyed by scope and code. An
 * update spreads that map first, so the settings of other teams survive.
 */
function SelectedTeams({ scope, teams, onChange }: TeamPreferencesProps & { scope: TeamScope }) {
  return listTeams(teams, scope).map((team: TeamPreference, index) => (
    <SelectedTeamRow
      key={team.code}
      team={team}
      isPrimary={index === 0}
      scope={scope}
      settings={resolveTeamAlertSettings(teams.teamAlertSettings, scope, team.code)}
      onMakePrimary={() => onChange(makeTeamPrimary(teams, scope, team))}
      onUnfollow={() => onChange(removeTeam(teams, scope, team.code))}
      onUpdateSettings={(settings) =>
        onChange({
          ...teams,
          teamAlertSettings: {
            ...teams.teamAlertSettings,
            [teamAlertSettingsKey(scope, team.code)]: settings,
          },
        })
      }
    />
  ));
}

const styles = StyleSheet.create({
  section: { gap: 12, paddingBottom: 12 },
  rail: { paddingHorizontal: 0 },
});
