import { ChoiceField } from '@design/forms/ChoiceField';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { CreateDraft } from '@/domain/create/createDraft';
import { formatCreateWhereSummary } from '@/domain/create/location/whereSummary';
import { formatCreateWhenSummary } from '@/domain/create/when/eventWhen';
import { changeCreateCategory } from '@/domain/create/worldCupLinkage';
import { EVENT_VISIBILITIES } from '@/domain/events/access/eventVisibility';
import { CREATE_EVENT_CATEGORIES } from '@/domain/events/categories/eventCategories';

interface CanvasFactsProps {
  draft: CreateDraft;
  onChange: (patch: Partial<CreateDraft>) => void;
  onOpen: (sheet: 'when' | 'where') => void;
}

export function CanvasFacts({ draft, onChange, onOpen }: CanvasFactsProps) {
  const { t } = useAppTranslation();
  return (
    <ListGroup>
      <ListRow
        icon="calendar-outline"
        title={formatCreateWhenSummary(draft)}
        subtitle={t('create.canvas.when')}
        onPress={() => onOpen('when')}
        testID="event-canvas-when"
      />
      <ListRow
        icon="location-outline"
        title={formatCreateWhereSummary(draft)}
        subtitle={t('create.canvas.where')}
        onPress={() => onOpen('where')}
        testID="event-canvas-where"
      />
      <ChoiceField
        inGroup
        icon="eye-outline"
        label={t('create.canvas.visibility')}
        choices={EVENT_VISIBILITIES.map((value) => ({
          value,
          label: t(`createSettings.${value}`),
          note: t(`createSettings.visibilityOptions.${value}`),
        }))}
        value={draft.visibility}
        onChange={(visibility) => onChange({ visibility })}
        testID="event-canvas-visibility"
      />
      <ChoiceField
        inGroup
        icon="grid-outline"
        label={t('create.canvas.category')}
        choices={CREATE_EVENT_CATEGORIES.map((value) => ({
          value,
          label: t(`create.categories.${value}`),
        }))}
        value={draft.category ?? 'general_event'}
        onChange={(category) => onChange(changeCreateCategory(draft, category))}
        testID="event-canvas-category"
      />
    </ListGroup>
  );
}
