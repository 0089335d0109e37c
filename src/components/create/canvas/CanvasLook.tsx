import { StyleSheet, View } from 'react-native';

import { ChipGroup } from '@design/choices/ChipGroup';
import { SectionHeader } from '@design/text/SectionHeader';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { CreateDraft } from '@/domain/create/createDraft';
import {
  EVENT_THEME_IDS,
  isEventThemeId,
  recommendEventThemeFromVibes,
} from '@/domain/create/eventPresentation';

const AUTOMATIC = 'automatic';

interface CanvasLookProps {
  draft: CreateDraft;
  onChange: (patch: Partial<CreateDraft>) => void;
}

export function CanvasLook({ draft, onChange }: CanvasLookProps) {
  const { t } = useAppTranslation();
  const automaticTheme = t(`create.themes.${recommendEventThemeFromVibes(draft.vibeTags)}`);
  return (
    <View style={styles.section}>
      <SectionHeader title={t('create.look.title')} subtitle={t('create.look.subtitle')} />
      <ChipGroup
        compact
        label={t('create.look.theme')}
        choices={[
          { value: AUTOMATIC, label: t('create.look.automatic', { theme: automaticTheme }) },
          ...EVENT_THEME_IDS.map((id) => ({ value: id, label: t(`create.themes.${id}`) })),
        ]}
        value={isEventThemeId(draft.themeId) ? draft.themeId : AUTOMATIC}
        onChange={(id) => onChange({ themeId: id === AUTOMATIC ? undefined : id })}
      />
    </View>
  );
}

const styles = StyleSheet.create({ section: { gap: 14 } });
