import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { InlineError } from '@design/states/InlineError';
import { SectionHeader } from '@design/text/SectionHeader';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isUuid } from '@/core/text/uuid';
import type { PublicEntity } from '@/domain/entities/publicEntity';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import type { EntityProfileState } from '@/hooks/entities/useEntityProfile';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useWhileOpen } from '@/hooks/reads/useWhileOpen';
import { fetchPromoterUpdates } from '@/services/professional/promoterUpdates';

import { ComposeUpdateButton } from './ComposeUpdateButton';
import { PromoterUpdateCard } from './PromoterUpdateCard';

const SHOWN_AT_FIRST = 3;

interface PromoterAffiliationsSectionProps {
  entity: PublicEntity;
  profile: EntityProfileState;
}

export function PromoterAffiliationsSection({ entity, profile }: PromoterAffiliationsSectionProps) {
  const { t } = useAppTranslation();
  const viewerId = useSessionOwnerId();
  const [showsAll, setShowsAll] = useState(false);
  const updates = useScopedRead(
    isUuid(entity.id) ? entity.id : null,
    () => fetchPromoterUpdates(entity.id),
    useWhileOpen(),
  );
  const { data = [], error, reload } = updates;
  const composer = entity.isClaimed && viewerId !== null && (
    <ComposeUpdateButton entity={entity} events={profile.upcomingEvents} onPublished={() => void reload()} />
  );
  if (data.length === 0 && !error) return composer || null;

  return (
    <View style={styles.section} testID="promoter-updates">
      <SectionHeader
        title={t('entityProfile.promoter.title')}
        actionLabel={!showsAll && data.length > SHOWN_AT_FIRST ? t('common.seeAll') : undefined}
        onAction={() => setShowsAll(true)}
      />
      {composer}
      <InlineError message={error ? t('errors.couldNotLoad') : undefined} onRetry={() => void reload()} />
      {data.slice(0, showsAll ? undefined : SHOWN_AT_FIRST).map((update) => (
        <PromoterUpdateCard key={update.id} update={update} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ section: { gap: 10 } });
