import { useAppTranslation } from '@i18n/useAppTranslation';

import { EntityCuratedListsSection } from '@/components/curated/EntityCuratedListsSection';
import { useCuratedListsByCity } from '@/hooks/curated/useCuratedListsByCity';

/** The city's guides. Loads its own data, and is hidden if there are none. */
export function PulseGuides({ cityKey }: { cityKey: string | null | undefined }) {
  const { t } = useAppTranslation();
  const { data: lists = [] } = useCuratedListsByCity(cityKey);
  return <EntityCuratedListsSection title={t('curatedLists.sectionTitle')} lists={lists} />;
}
