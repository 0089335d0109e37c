import { ChipGroup } from '@design/choices/ChipGroup';
import { TextField } from '@design/forms/TextField';
import { Text } from '@design/text/Text';
import { EVENT_SUBTYPE_COPY } from '@i18n/copy/create';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { trimToEmpty } from '@/core/text/trim';
import { isKeyOf } from '@/core/values/read';
import {
  categoryShowsSubtypePicker,
  categoryShowsTeamField,
  categoryShowsWhatAreYouWatching,
  getCreateCategoryRule,
  isWorldCupEventSubtype,
} from '@/domain/create/categoryRules';
import type { CreateDraft } from '@/domain/create/createDraft';
import { isWorldCupEntryPointsEnabled } from '@/domain/worldCup/tournament/campaign';
import { useCampaignSwitches } from '@/hooks/sports/useCampaignSwitches';

interface SubtypeSectionProps {
  draft: CreateDraft;
  onChange: (patch: Partial<CreateDraft>) => void;
}

const slugOf = (subtype: string) => subtype.toLowerCase().replaceAll(/[^a-z0-9]+/g, '_');

function labelOf(subtype: string): string {
  const slug = slugOf(subtype);
  return isKeyOf(EVENT_SUBTYPE_COPY, slug) ? EVENT_SUBTYPE_COPY[slug] : subtype;
}

export function SubtypeSection({ draft, onChange }: SubtypeSectionProps) {
  const { t } = useAppTranslation();
  useCampaignSwitches();
  const { category } = draft;
  const subtype = trimToEmpty(draft.eventSubtype);
  const isWorldCup = isWorldCupEventSubtype(subtype);
  if (!categoryShowsSubtypePicker(category)) return null;

  const offered = getCreateCategoryRule(category).suggestedSubtypes.filter(
    (suggested) => !isWorldCupEventSubtype(suggested) || isWorldCup || isWorldCupEntryPointsEnabled(),
  );
  return (
    <>
      <ChipGroup
        title={t(`create.builder.subtype.titles.${category}`)}
        choices={offered.map((value) => ({
          value,
          label: labelOf(value),
          testID: `create-subtype-${slugOf(value)}`,
        }))}
        value={offered.find((value) => value.toLowerCase() === subtype.toLowerCase())}
        onChange={(eventSubtype) =>
          onChange({
            eventSubtype,
            // The match was chosen for the World Cup type, so clear it for any other type.
            ...(!isWorldCupEventSubtype(eventSubtype) && isWorldCup && { matchId: undefined }),
          })
        }
        testID="create-category-subtype-section"
      />
      {isWorldCup && (
        <Text variant="supporting" color="v3TextSecondary">
          {t('create.builder.subtype.worldCupHint')}
        </Text>
      )}
      {(categoryShowsWhatAreYouWatching(category, subtype) || subtype === 'other') && (
        <TextField
          label={t('create.builder.subtype.details')}
          placeholder={t(
            `create.builder.subtype.${category === 'watch_party' ? 'watchPlaceholder' : 'eventNamePlaceholder'}`,
          )}
          value={draft.whatAreYouWatching ?? ''}
          onChangeText={(whatAreYouWatching) => onChange({ whatAreYouWatching })}
          maxLength={80}
          testID="create-what-watching"
        />
      )}
      {categoryShowsTeamField(category) && !isWorldCup && (
        <TextField
          label={t('create.builder.subtype.team')}
          value={draft.worldCupTeamCode ?? ''}
          onChangeText={(worldCupTeamCode) => onChange({ worldCupTeamCode })}
          maxLength={80}
          testID="create-team"
        />
      )}
    </>
  );
}
