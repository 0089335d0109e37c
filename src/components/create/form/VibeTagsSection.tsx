import { useState } from 'react';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvChip } from '@design/buttons/OvChip';
import { ChipGroup } from '@design/choices/ChipGroup';
import { SearchField } from '@design/forms/SearchField';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { foldText } from '@/core/text/fold';
import { unique } from '@/core/values/lists';
import { getCreateCategoryRule } from '@/domain/create/categoryRules';
import { getVibeTagLabel } from '@/domain/create/vibeTagLabels';
import { allVibeTags, isReservedVibeTag } from '@/domain/create/vibeTags';
import type { CreateEventCategory } from '@/domain/events/categories/eventCategories';

interface VibeTagsSectionProps {
  category?: CreateEventCategory;
  selectedTags: readonly string[];
  onToggle: (tag: string) => void;
  disclosure?: 'full' | 'progressive';
}

const toChoices = (tags: readonly string[]) =>
  tags.map((tag) => ({ value: tag, label: getVibeTagLabel(tag) }));
const namesOf = (tag: string) => [tag, getVibeTagLabel(tag)].map(foldText);

export function VibeTagsSection({
  category,
  selectedTags,
  onToggle,
  disclosure = 'full',
}: VibeTagsSectionProps) {
  const { t } = useAppTranslation();
  const [isExpanded, setExpanded] = useState(disclosure === 'full');
  const [query, setQuery] = useState('');

  const typed = query.trim();
  const wanted = foldText(typed);
  const suggested = getCreateCategoryRule(category).suggestedTags;
  const offered = isExpanded ? unique([...selectedTags, ...suggested, ...allVibeTags]) : suggested;
  const shown = wanted
    ? offered.filter((tag) => namesOf(tag).some((name) => name.includes(wanted)))
    : unique([...selectedTags, ...offered]);
  const isNew =
    wanted !== '' && !isReservedVibeTag(typed) && !offered.some((tag) => namesOf(tag).includes(wanted));

  function addTyped() {
    if (!isNew) return;
    onToggle(typed);
    setQuery('');
  }

  return (
    <>
      <SectionHeader title={t('create.builder.vibeTags')} subtitle={t('create.builder.vibeSubtitle')} />
      {isExpanded && (
        <SearchField
          value={query}
          onChangeText={setQuery}
          onSubmitEditing={addTyped}
          enterKeyHint="done"
          maxLength={30}
          placeholder={t('create.builder.searchOrAddVibe')}
          testID="event-canvas-vibes-search"
        />
      )}
      {isNew && (
        <OvChip
          icon="add"
          label={t('create.vibes.addOneA11y', { tag: typed })}
          onPress={addTyped}
          testID="event-canvas-vibes-add-custom"
        />
      )}
      <ChipGroup
        label={t('create.builder.vibeTags')}
        compact
        choices={toChoices(shown)}
        values={selectedTags}
        onToggle={onToggle}
      />
      {shown.length === 0 && !isNew && (
        <Text variant="supporting" color="v3TextSecondary">
          {t('create.vibes.noMatches')}
        </Text>
      )}
      {disclosure === 'progressive' && (
        <GhostButton
          label={t(isExpanded ? 'create.vibes.showFewer' : 'create.builder.moreVibes')}
          aria-expanded={isExpanded}
          onPress={() => {
            setExpanded(!isExpanded);
            setQuery('');
          }}
          testID="event-canvas-vibes-plus"
        />
      )}
    </>
  );
}
