import { useState } from 'react';

import { ChipGroup } from '@design/choices/ChipGroup';
import { FieldButton } from '@design/forms/FieldButton';
import { TextField, type TextFieldProps } from '@design/forms/TextField';
import { SectionHeader } from '@design/text/SectionHeader';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  CANVAS_ADD_ON_KEYS,
  CANVAS_ADD_ONS,
  clearCreateCanvasAddon,
  type CreateCanvasAddonKey,
  initialCreateCanvasAddons,
  MAX_DESCRIPTION_LENGTH,
} from '@/domain/create/canvas/addOns';
import type { CreateDraft } from '@/domain/create/createDraft';
import { formatCreateRsvpDeadlineSummary } from '@/domain/create/rsvpDeadline';
import type { CanvasProblem } from '@/hooks/create/canvas/useEventCanvas';

const LINK_FIELD = {
  inputMode: 'url',
  autoCapitalize: 'none',
  autoCorrect: false,
  placeholder: 'https://',
} as const;

const FIELDS: Record<Exclude<CreateCanvasAddonKey, 'rsvpDeadline'>, Partial<TextFieldProps>> = {
  capacity: { icon: 'people-outline', inputMode: 'numeric', maxLength: 6 },
  cost: { icon: 'pricetag-outline', maxLength: 60 },
  link: { icon: 'link-outline', ...LINK_FIELD },
  playlist: { icon: 'musical-notes-outline', ...LINK_FIELD },
  dressCode: { icon: 'shirt-outline', maxLength: 80 },
};

interface CanvasDetailsProps {
  draft: CreateDraft;
  problem: CanvasProblem | null;
  onChange: (patch: Partial<CreateDraft>) => void;
  onPickDeadline: () => void;
}

/** What an event is about, and the extras that its host switches on one by one. */
export function CanvasDetails({ draft, problem, onChange, onPickDeadline }: CanvasDetailsProps) {
  const { t } = useAppTranslation();
  const [opened, setOpened] = useState<CreateCanvasAddonKey[]>([]);
  const filled = initialCreateCanvasAddons(draft);
  const shown = CANVAS_ADD_ON_KEYS.filter((key) => filled.includes(key) || opened.includes(key));
  const errorOf = (field: keyof CreateDraft) => (problem?.field === field ? problem.message : undefined);

  function toggle(key: CreateCanvasAddonKey) {
    if (shown.includes(key)) {
      setOpened(opened.filter((other) => other !== key));
      return onChange(clearCreateCanvasAddon(key));
    }
    setOpened([...opened, key]);
    return key === 'rsvpDeadline' && onPickDeadline();
  }

  return (
    <>
      <TextField
        label={t('create.builder.description')}
        placeholder={t('create.builder.descriptionPlaceholder')}
        value={draft.description}
        onChangeText={(description) => onChange({ description })}
        error={errorOf('description')}
        maxLength={MAX_DESCRIPTION_LENGTH}
        multiline
        showCount
        testID="event-canvas-description"
      />
      <SectionHeader title={t('create.addOns.title')} subtitle={t('create.addOns.subtitle')} />
      <ChipGroup
        compact
        label={t('create.addOns.title')}
        choices={CANVAS_ADD_ON_KEYS.map((key) => ({
          value: key,
          label: t(`create.addOns.${key}`),
          icon: shown.includes(key) ? ('close' as const) : ('add' as const),
          testID: `event-canvas-addon-${key}`,
        }))}
        values={shown}
        onToggle={toggle}
      />
      {shown.map((key) =>
        key === 'rsvpDeadline' ? (
          <FieldButton
            key={key}
            label={t('create.addOns.rsvpDeadline')}
            icon="hourglass-outline"
            placeholder={t('create.addOns.pickDeadline')}
            text={draft.rsvpDeadline ? formatCreateRsvpDeadlineSummary(draft.rsvpDeadline) : ''}
            error={errorOf('rsvpDeadline')}
            onPress={onPickDeadline}
            testID="event-canvas-rsvpDeadline"
          />
        ) : (
          <TextField
            key={key}
            label={t(`create.addOns.${key}`)}
            {...FIELDS[key]}
            value={draft[CANVAS_ADD_ONS[key]] ?? ''}
            onChangeText={(text) => onChange({ [CANVAS_ADD_ONS[key]]: text })}
            error={errorOf(CANVAS_ADD_ONS[key])}
            testID={`event-canvas-${key}`}
          />
        ),
      )}
      <TextField
        label={t('create.canvas.hostNotes')}
        hint={t('create.canvas.hostNotesHint')}
        value={draft.hostNotes ?? ''}
        onChangeText={(hostNotes) => onChange({ hostNotes })}
        maxLength={1000}
        multiline
        testID="event-canvas-host-notes"
      />
    </>
  );
}
