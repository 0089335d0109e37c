import { useState } from 'react';

import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatListCount } from '@/core/format/counts';
import type { PublicEntity } from '@/domain/entities/publicEntity';
import type { EntityProfileState } from '@/hooks/entities/useEntityProfile';
import { useTeamMatchday } from '@/hooks/sports/useTeamMatchday';

import { TeamFixtureList, TeamMatchdayOverview } from '../team/TeamFixtures';
import { TeamWatchEvents } from '../team/TeamWatchEvents';
import { EntityEventList, MoreEvents } from './EntityEventList';
import { EntityOverview } from './EntityOverview';
import { EntityProfileTabs, type EntityTab } from './EntityProfileTabs';
import { ProfileFrame } from './ProfileFrame';

interface EntityPageProps {
  entity: PublicEntity;
  kind: PublicEntity['entityType'];
  profile: EntityProfileState;
  /** Where the page looks for events of the team's fans. */
  cityKey?: string | null;
}

export function EntityPage({ entity, kind, profile, cityKey }: EntityPageProps) {
  const { upcomingEvents, pastEvents, paging } = profile;
  const [chosenTab, setTab] = useState<EntityTab>('overview');
  const { t } = useAppTranslation();
  const { isTeam, profile: matchday, isBundled, isOutdated, reload } = useTeamMatchday(entity.id);
  const countOf = (kind: 'upcoming' | 'past', events: readonly unknown[]) => {
    const { length } = matchday?.[kind] ?? events;
    return length > 0 ? formatListCount(length, !matchday && paging[kind].hasMore) : null;
  };
  const counts = { upcoming: countOf('upcoming', upcomingEvents), past: countOf('past', pastEvents) };
  const tab = chosenTab !== 'overview' && counts[chosenTab] ? chosenTab : 'overview';

  if (isTeam && !matchday)
    return (
      <ProfileFrame entity={entity} kind={kind} profile={profile}>
        <LoadingState variant="skeleton-feed" bleeds />
      </ProfileFrame>
    );
  return (
    <ProfileFrame entity={entity} kind={kind} profile={profile}>
      {(isBundled || isOutdated) && (
        <InlineError
          message={t(isBundled ? 'matchday.plannedGames' : 'errors.refreshFailed')}
          onRetry={() => void reload()}
        />
      )}
      <EntityProfileTabs activeTab={tab} onChange={setTab} counts={counts} />
      {tab === 'overview' && matchday && <TeamMatchdayOverview profile={matchday} />}
      {tab === 'overview' && matchday && cityKey && (
        <TeamWatchEvents team={matchday.team} cityKey={cityKey} />
      )}
      {tab === 'overview' && (
        <EntityOverview entity={entity} profile={profile} onSeeEvents={() => setTab('upcoming')} />
      )}
      {tab !== 'overview' && matchday && <TeamFixtureList key={tab} fixtures={matchday[tab]} kind={tab} />}
      {tab !== 'overview' && !matchday && (
        <>
          <EntityEventList
            events={tab === 'upcoming' ? upcomingEvents : pastEvents}
            entityName={entity.name}
            testID={`entity-tab-${tab}`}
          />
          <MoreEvents {...paging[tab]} />
        </>
      )}
    </ProfileFrame>
  );
}
