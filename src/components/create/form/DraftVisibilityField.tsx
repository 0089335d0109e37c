import { ChoiceField } from '@design/forms/ChoiceField';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { EventVisibility } from '@/domain/events/access/eventVisibility';

interface DraftVisibilityFieldProps {
  value: EventVisibility;
  onChange: (visibility: EventVisibility) => void;
  /** Posts have no link to share. So for a post, "unlisted" means that the author's followers can see it. */
  isPost?: boolean;
}

const OPTIONS = [
  { value: 'public', icon: 'globe-outline' },
  { value: 'unlisted', icon: 'link-outline' },
  { value: 'private', icon: 'lock-closed-outline' },
] as const;

export function DraftVisibilityField({ value, onChange, isPost = false }: DraftVisibilityFieldProps) {
  const { t } = useAppTranslation();
  const texts = isPost ? 'postVisibility' : 'draftVisibility';
  return (
    <ChoiceField
      label={t('create.draftVisibility.title')}
      icon={OPTIONS.find((option) => option.value === value)?.icon}
      choices={OPTIONS.map((option) => ({
        ...option,
        label: t(`create.${texts}.${option.value}`),
        note: t(`create.${texts}.${option.value}Note`),
        testID: `create-visibility-${option.value}`,
      }))}
      value={value}
      onChange={onChange}
      testID="create-visibility"
    />
  );
}
