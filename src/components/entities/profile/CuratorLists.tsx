import { useRouter } from 'expo-router';

import { InlineError } from '@design/states/InlineError';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EntityCuratedListsSection } from '@/components/curated/EntityCuratedListsSection';
import type { PublicEntity } from '@/domain/entities/publicEntity';
import { useCuratedListsForEntity } from '@/hooks/curated/useCuratedListsForEntity';
import { useIsEntityOwner } from '@/hooks/entities/useIsEntityOwner';

export function CuratorLists({ entity }: { entity: PublicEntity }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { id, claimedByUserId } = entity;
  const isOwner = useIsEntityOwner(entity);
  const { data: lists = [], error, reload } = useCuratedListsForEntity(id, claimedByUserId);
  if (error) return <InlineError message={t('errors.couldNotLoad')} onRetry={() => void reload()} />;
  return (
    <EntityCuratedListsSection
      title={t('entityProfile.lists.title')}
      lists={lists}
      onCreate={
        isOwner
          ? () => router.push({ pathname: '/curated-list/create', params: { curatorEntityId: id } })
          : undefined
      }
    />
  );
}
