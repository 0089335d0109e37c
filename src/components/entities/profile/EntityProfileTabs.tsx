import { ChoiceRail } from '@design/choices/ChoiceRail';
import { useAppTranslation } from '@i18n/useAppTranslation';

export type EntityTab = 'overview' | 'upcoming' | 'past';

interface EntityProfileTabsProps {
  activeTab: EntityTab;
  onChange: (tab: EntityTab) => void;
  upcomingCount?: number;
  pastCount?: number;
}

/** A tab without events is not shown. */
export function EntityProfileTabs({
  activeTab,
  onChange,
  upcomingCount = 0,
  pastCount = 0,
}: EntityProfileTabsProps) {
  const { t } = useAppTranslation();
  const events = (value: EntityTab, count: number) =>
    count > 0 ? [{ value, label: `${t(`entityProfile.tabs.${value}`)} (${count})` }] : [];
  const choices = [
    { value: 'overview' as const, label: t('entityProfile.tabs.overview') },
    ...events('upcoming', upcomingCount),
    ...events('past', pastCount),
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
