import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { InlineError } from '@design/states/InlineError';
import { SkeletonBlock } from '@design/states/SkeletonBlock';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isUuid } from '@/core/text/uuid';
import type { PublicEntity } from '@/domain/entities/publicEntity';
import type { EntityProfileState } from '@/hooks/entities/useEntityProfile';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchVenueDiscoveryDetails } from '@/services/entities/venueDiscovery';
import { openEntityProfile } from '@/services/shell/navigation/openProfile';
import { pushHrefOnce } from '@/services/shell/navigation/pushOnce';

import { EntityConnections } from '../profile/EntityConnectionsSection';
import { EntityFacts } from '../profile/EntityFacts';
import { EntityOpportunitySection } from '../profile/EntityOpportunitySection';
import { PromoterAffiliationsSection } from '../updates/PromoterAffiliationsSection';
import { VenueDiscoverySections } from './VenueDiscoverySections';
import { VenueSceneSections } from './VenueSceneSections';

interface VenueSceneTabProps {
  entity: PublicEntity;
  profile: EntityProfileState;
  watchPlaceId: string | null;
}

export function VenueSceneTab({ entity, profile, watchPlaceId }: VenueSceneTabProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const discovery = useScopedValue(isUuid(entity.id) ? entity.id : null, () =>
    fetchVenueDiscoveryDetails(entity.id),
  );

  return (
    <View style={styles.tab} testID="venue-tab-scene">
      <EntityFacts entity={entity} profile={profile} />
      <PromoterAffiliationsSection entity={entity} profile={profile} />
      {watchPlaceId && <VenueSceneSections watchPlaceId={watchPlaceId} />}
      <InlineError
        message={discovery.hasFailed ? t('entityProfile.sectionsFailed') : undefined}
        onRetry={() => void discovery.reload()}
      />
      {discovery.status === 'loading' && <SkeletonBlock style={styles.waiting} />}
      {discovery.value && (
        <VenueDiscoverySections
          details={discovery.value}
          onOpenList={({ id }) => pushHrefOnce(router, { pathname: '/curated-list/[id]', params: { id } })}
          onOpenOperator={({ entityType, entityId: key, name }) =>
            openEntityProfile(router, { entityType, key, name })
          }
        />
      )}
      <EntityOpportunitySection entity={entity} />
      <EntityConnections profile={profile} />
    </View>
  );
}

const styles = StyleSheet.create({ tab: { gap: 24 }, waiting: { height: 240, borderRadius: 16 } });
