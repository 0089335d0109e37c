import { useState } from 'react';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { TextField } from '@design/forms/TextField';
import { Dialog } from '@design/overlays/Dialog';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { collapseWhitespace } from '@/core/text/trim';
import { PRESET_NAME_MAX_LENGTH } from '@/domain/home/filters/discoveryPresets';

interface PresetNameDialogProps {
  title: string;
  initialName: string;
  onSave: (name: string) => void;
  onClose: () => void;
}

export function PresetNameDialog({ title, initialName, onSave, onClose }: PresetNameDialogProps) {
  const { t } = useAppTranslation();
  const [typed, setTyped] = useState(initialName.slice(0, PRESET_NAME_MAX_LENGTH));
  const name = collapseWhitespace(typed);

  function save() {
    if (!name) return;
    onSave(name);
    onClose();
  }

  return (
    <Dialog title={title} onClose={onClose} testID="preset-name-dialog">
      <TextField
        autoFocus
        selectTextOnFocus
        label={t('home.presets.name')}
        value={typed}
        maxLength={PRESET_NAME_MAX_LENGTH}
        returnKeyType="done"
        onChangeText={setTyped}
        onSubmitEditing={save}
      />
      <OvActionButton label={t('common.save')} disabled={!name} onPress={save} />
      <GhostButton label={t('common.cancel')} onPress={onClose} />
    </Dialog>
  );
}
