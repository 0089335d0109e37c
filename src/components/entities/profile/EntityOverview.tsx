import { StyleSheet } from 'react-native';

import { SkeletonBlock } from '@design/states/SkeletonBlock';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { PublicEntity } from '@/domain/entities/publicEntity';
import type { EntityProfileState } from '@/hooks/entities/useEntityProfile';
import { useIsEntityOwner } from '@/hooks/entities/useIsEntityOwner';

import { PromoterAffiliationsSection } from '../updates/PromoterAffiliationsSection';
import { CuratorLists } from './CuratorLists';
import { EntityConnections } from './EntityConnectionsSection';
import { EntityFacts } from './EntityFacts';
import { EntityOpportunitySection } from './EntityOpportunitySection';
import { OrganizerEventShowcase } from './OrganizerEventShowcase';

interface EntityOverviewProps {
  entity: PublicEntity;
  profile: EntityProfileState;
  onSeeEvents: () => void;
}

export function EntityOverview({ entity, profile, onSeeEvents }: EntityOverviewProps) {
  const { t } = useAppTranslation();
  const { upcomingEvents, isLoadingEvents, eventsFailed } = profile;
  const isOwner = useIsEntityOwner(entity);
  const isCurator = profile.roles.some(({ role }) => role === 'curator');
  const putsOnEvents = ['organizer', 'promoter', 'organization'].includes(entity.entityType) && !isCurator;
  return (
    <>
      <EntityFacts entity={entity} profile={profile} />
      {isLoadingEvents && <SkeletonBlock style={styles.waiting} />}
      {(upcomingEvents.length > 0 || (putsOnEvents && !isOwner && !eventsFailed)) && !isLoadingEvents && (
        <OrganizerEventShowcase
          organizerName={entity.name}
          heading={putsOnEvents ? undefined : t('entityProfile.nextEvents')}
          events={upcomingEvents}
          onSeeAll={onSeeEvents}
        />
      )}
      <PromoterAffiliationsSection entity={entity} profile={profile} />
      {isCurator && <CuratorLists entity={entity} />}
      <EntityConnections profile={profile} />
      <EntityOpportunitySection entity={entity} />
    </>
  );
}

const styles = StyleSheet.create({ waiting: { height: 240, borderRadius: 16 } });
