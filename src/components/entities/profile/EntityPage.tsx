import { useMemo, useState } from 'react';

import { formatListCount } from '@/core/format/counts';
import type { PublicEntity } from '@/domain/entities/publicEntity';
import { buildLocalProTeamMatchdayProfile } from '@/domain/entities/teamMatchday';
import type { EntityProfile } from '@/hooks/entities/useEntityProfile';

import { TeamFixtureList, TeamMatchdayOverview } from '../team/TeamFixtures';
import { TeamWatchEvents } from '../team/TeamWatchEvents';
import { EntityEventList, MoreEvents } from './EntityEventList';
import { EntityOverview } from './EntityOverview';
import { EntityProfileTabs, type EntityTab } from './EntityProfileTabs';
import { ProfileFrame } from './ProfileFrame';

interface EntityPageProps {
  entity: PublicEntity;
  kind: PublicEntity['entityType'];
  profile: EntityProfile;
  /** Where the viewer looks for a team's fans. */
  cityKey?: string | null;
}

export function EntityPage({ entity, kind, profile, cityKey }: EntityPageProps) {
  const { upcomingEvents, pastEvents, paging } = profile;
  const [chosenTab, setTab] = useState<EntityTab>('overview');
  const matchday = useMemo(() => buildLocalProTeamMatchdayProfile(entity.id), [entity.id]);
  const countOf = (kind: 'upcoming' | 'past', events: readonly unknown[]) => {
    const { length } = matchday?.[kind] ?? events;
    return length > 0 ? formatListCount(length, !matchday && paging[kind].hasMore) : null;
  };
  const counts = { upcoming: countOf('upcoming', upcomingEvents), past: countOf('past', pastEvents) };
  const tab = chosenTab !== 'overview' && counts[chosenTab] ? chosenTab : 'overview';

  return (
    <ProfileFrame entity={entity} kind={kind} profile={profile}>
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
