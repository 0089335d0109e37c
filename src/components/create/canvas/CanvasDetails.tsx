import { useState } from 'react';

import { ChipGroup } from '@design/choices/ChipGroup';
import { FieldButton } from '@design/forms/FieldButton';
import { TextField } from '@design/forms/TextField';
import { SectionHeader } from '@design/text/SectionHeader';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  clearCreateCanvasAddon,
  initialCreateCanvasAddons,
  MAX_DESCRIPTION_LENGTH,
} from '@/domain/create/canvas/addOns';
import type { CreateDraft } from '@/domain/create/createDraft';
import { formatCreateRsvpDeadlineSummary } from '@/domain/create/rsvpDeadline';
import { type CreateCanvasAddonKey, TEXT_EXTRAS } from '@/domain/create/textExtras';
import type { CanvasProblem } from '@/hooks/create/canvas/useEventCanvas';

const INPUTS = {
  text: {},
  digits: { inputMode: 'numeric' },
  link: { inputMode: 'url', autoCapitalize: 'none', autoCorrect: false, placeholder: 'https://' },
} as const;

interface CanvasDetailsProps {
  draft: CreateDraft;
  problem: CanvasProblem | null;
  onChange: (patch: Partial<CreateDraft>) => void;
  onPickDeadline: () => void;
}

export function CanvasDetails({ draft, problem, onChange, onPickDeadline }: CanvasDetailsProps) {
  const { t } = useAppTranslation();
  const [opened, setOpened] = useState<CreateCanvasAddonKey[]>([]);
  const shown = [...initialCreateCanvasAddons(draft), ...opened];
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
        choices={TEXT_EXTRAS.map(({ addOn }) => ({
          value: addOn,
          label: t(`create.addOns.${addOn}`),
          icon: shown.includes(addOn) ? ('close' as const) : ('add' as const),
          testID: `event-canvas-addon-${addOn}`,
        }))}
        values={shown}
        onToggle={toggle}
      />
      {TEXT_EXTRAS.filter(({ addOn }) => shown.includes(addOn)).map((extra) => {
        const shared = {
          label: t(`create.addOns.${extra.addOn}`),
          icon: extra.icon,
          error: errorOf(extra.field),
          testID: `event-canvas-${extra.addOn}`,
        };
        return extra.kind === 'deadline' ? (
          <FieldButton
            key={extra.addOn}
            {...shared}
            placeholder={t('create.addOns.pickDeadline')}
            text={draft.rsvpDeadline ? formatCreateRsvpDeadlineSummary(draft.rsvpDeadline) : ''}
            onPress={onPickDeadline}
          />
        ) : (
          <TextField
            key={extra.addOn}
            {...shared}
            {...INPUTS[extra.kind]}
            maxLength={'maxLength' in extra ? extra.maxLength : undefined}
            value={draft[extra.field] ?? ''}
            onChangeText={(text) => onChange({ [extra.field]: text })}
          />
        );
      })}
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
