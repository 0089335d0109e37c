import { View } from 'react-native';

import { ChoiceField } from '@design/forms/ChoiceField';
import { InlineError } from '@design/states/InlineError';
import { CREATE_BACKEND_LINK_COPY } from '@i18n/copy/create';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { CityReference } from '@/domain/geography/cityTypes';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchMatchOptions, type MatchOption } from '@/services/create/pickerOptions';

interface CreateMatchPickerProps {
  city: CityReference;
  selectedMatchId: string | undefined;
  onSelectMatch: (match: MatchOption | null) => void;
  isOptional?: boolean;
}

const NONE = 'none';

export function CreateMatchPicker({
  city,
  selectedMatchId,
  onSelectMatch,
  isOptional = false,
}: CreateMatchPickerProps) {
  const { t } = useAppTranslation();
  const { data, error, isLoading, reload } = useScopedRead(
    city.cityKey ? `create-matches:${city.cityKey}` : null,
    () => fetchMatchOptions(city),
  );
  const matches = data ?? [];
  const isEmpty = !isLoading && !error && matches.length === 0;

  return (
    <View style={{ gap: 8 }}>
      <ChoiceField
        label={t(`create.matches.${isOptional ? 'optional' : 'title'}`)}
        icon="football-outline"
        hint={isLoading ? t('common.loading') : isEmpty ? CREATE_BACKEND_LINK_COPY.noMatches : undefined}
        placeholder={t('create.matches.pick')}
        disabled={matches.length === 0}
        choices={[
          { value: NONE, label: t('create.matches.none') },
          ...matches.map(({ id, label }) => ({ value: id, label, testID: `create-match-${id}` })),
        ]}
        value={selectedMatchId}
        onChange={(id) => onSelectMatch(matches.find((match) => match.id === id) ?? null)}
        testID="create-match"
      />
      <InlineError
        message={error && t('errors.couldNotLoad')}
        onRetry={() => void reload()}
        testID="create-match-error"
      />
    </View>
  );
}
