import { useAppTranslation } from '@i18n/useAppTranslation';

import { EntityCuratedListsSection } from '@/components/curated/EntityCuratedListsSection';
import { useCuratedListsByCity } from '@/hooks/curated/useCuratedListsByCity';

export function PulseGuides({ cityKey }: { cityKey: string | null | undefined }) {
  const { t } = useAppTranslation();
  const { data: lists = [] } = useCuratedListsByCity(cityKey);
  return <EntityCuratedListsSection title={t('curatedLists.sectionTitle')} lists={lists} />;
}
