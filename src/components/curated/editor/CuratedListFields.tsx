import { useMemo } from 'react';

import { ChoiceField } from '@design/forms/ChoiceField';
import { TextField } from '@design/forms/TextField';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { listCityChoices } from '@/domain/curated/listCities';

type CuratedListDraft = { title: string; description: string; cityKey: string };

interface CuratedListFieldsProps {
  draft: CuratedListDraft;
  onChange: (patch: Partial<CuratedListDraft>) => void;
  descriptionError?: string;
}

export function CuratedListFields({ draft, onChange, descriptionError }: CuratedListFieldsProps) {
  const { t } = useAppTranslation();
  const cities = useMemo(() => listCityChoices(t), [t]);
  return (
    <>
      <TextField
        label={t('curatedLists.create.name')}
        value={draft.title}
        onChangeText={(title) => onChange({ title })}
        maxLength={120}
        placeholder={t('curatedLists.create.namePlaceholder')}
        testID="curated-list-title"
      />
      <TextField
        label={t('curatedLists.create.description')}
        hint={t('curatedLists.create.descriptionHint')}
        error={descriptionError}
        value={draft.description}
        onChangeText={(description) => onChange({ description })}
        multiline
        maxLength={2000}
      />
      <ChoiceField
        label={t('curatedLists.create.city')}
        icon="location-outline"
        choices={cities}
        value={draft.cityKey}
        onChange={(cityKey) => onChange({ cityKey })}
        placeholder={t('curatedLists.create.cityPlaceholder')}
        testID="curated-list-city"
      />
    </>
  );
}
