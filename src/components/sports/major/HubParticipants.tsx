import { useRouter } from 'expo-router';

import { EmptyState } from '@design/states/EmptyState';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { LOCAL_PRO_TEAM_KEY_PREFIX } from '@/domain/sports/catalogs/localProTeams';
import { getProTeamById, listProTeams } from '@/domain/sports/catalogs/proTeams';
import type { MajorEvent, MajorEventTeam } from '@/domain/sports/majorEvents/majorEvent';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';

/** NFL teams have their abbreviation as the code. All other league teams have their id. */
function findLeagueTeam({ code }: MajorEventTeam) {
  return getProTeamById(code) ?? listProTeams('nfl').find(({ abbreviation }) => abbreviation === code);
}

const UNDRAWN = /\bTBD\b/;

export function HubParticipants({ config }: { config: MajorEvent }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const teams = (config.teams?.allTeams() ?? []).filter(({ label }) => !UNDRAWN.test(label));
  const players = config.players?.allPlayers() ?? [];
  if (teams.length + players.length === 0) {
    return (
      <EmptyState
        variant="card"
        icon="people-outline"
        title={t('majorSports.noParticipantsTitle')}
        body={t('majorSports.noParticipantsBody')}
      />
    );
  }

  function openTeam(id: string) {
    const key = LOCAL_PRO_TEAM_KEY_PREFIX + id;
    router.push({ pathname: '/entity/[type]/[key]', params: { type: 'team', key } });
  }

  return (
    <ListGroup>
      {teams.map((team) => {
        const leagueTeam = config.experience?.shape === 'team' ? findLeagueTeam(team) : undefined;
        return (
          <ListRow
            key={team.code}
            title={[team.flagEmoji, localizeTeamName(team.label, t)].filter(Boolean).join(' ')}
            subtitle={leagueTeam && localizeStoredCityName(leagueTeam.cityName, null, t)}
            onPress={leagueTeam && (() => openTeam(leagueTeam.id))}
            testID={`major-sports-team-${team.code}`}
          />
        );
      })}
      {players.map(({ id, name, pairPartner, tour, listingKind }) => (
        <ListRow
          key={id}
          title={[name, pairPartner].filter(Boolean).join(' / ')}
          subtitle={listingKind === 'wildcard' ? t('majorSports.wildcard') : tour?.toUpperCase()}
        />
      ))}
    </ListGroup>
  );
}
