import { ChoiceRail } from '@design/choices/ChoiceRail';
import { useAppTranslation } from '@i18n/useAppTranslation';

export type EntityTab = 'overview' | 'upcoming' | 'past';

interface EntityProfileTabsProps {
  activeTab: EntityTab;
  onChange: (tab: EntityTab) => void;
  /** Null hides the tab. */
  counts: Record<'upcoming' | 'past', string | null>;
}

export function EntityProfileTabs({ activeTab, onChange, counts }: EntityProfileTabsProps) {
  const { t } = useAppTranslation();
  const choices = [
    { value: 'overview' as const, label: t('entityProfile.tabs.overview') },
    ...(['upcoming', 'past'] as const)
      .filter((value) => counts[value])
      .map((value) => ({ value, label: `${t(`entityProfile.tabs.${value}`)} (${counts[value]})` })),
  ];
  if (choices.length === 1) return null;
  return (
    <ChoiceRail
      look="tabs"
      bleeds
      choices={choices}
      value={activeTab}
      onChange={onChange}
      label={t('entityProfile.tabs.label')}
      testID="entity-profile-tabs"
    />
  );
}
