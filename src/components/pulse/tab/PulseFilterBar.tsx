import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { ChoiceSheet } from '@design/forms/ChoiceSheet';
import type { IconName } from '@design/media/Icon';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { GuidedTourTarget } from '@/components/tour/GuidedTourTarget';
import { getPulseFilterOptions, getPulseTabConfig, type PulseTabKey } from '@/domain/pulse/pulseTabs';

import { PulseFilterPills } from './PulseFilterPills';

const CATEGORY_TABS: readonly PulseTabKey[] = ['world_cup', 'sports', 'music', 'nightlife'];

const TAB_ICONS: Record<PulseTabKey, IconName> = {
  nearby: 'location-outline',
  live_now: 'radio-outline',
  trending: 'trending-up-outline',
  following: 'people-outline',
  world_cup: 'trophy-outline',
  sports: 'football-outline',
  music: 'musical-notes-outline',
  nightlife: 'moon-outline',
};

interface PulseFilterBarProps {
  selectedFilter: PulseTabKey;
  onChangeFilter: (tab: PulseTabKey) => void;
}

export function PulseFilterBar({ selectedFilter, onChangeFilter }: PulseFilterBarProps) {
  const { t } = useAppTranslation();
  const [isSheetOpen, setSheetOpen] = useState(false);
  const filters = getPulseFilterOptions();
  const pills = [
    ...filters.filter(({ id }) => CATEGORY_TABS.includes(id) && id === selectedFilter),
    ...filters.filter(({ id }) => !CATEGORY_TABS.includes(id)),
  ];

  return (
    <View style={styles.bar}>
      <GuidedTourTarget target="pulse_filters" style={styles.pills}>
        <PulseFilterPills options={pills} selected={selectedFilter} onSelect={onChangeFilter} />
      </GuidedTourTarget>
      <IconButton
        icon="options-outline"
        accessibilityLabel={t('pulse.filters.open')}
        onPress={() => setSheetOpen(true)}
        testID="pulse-filter-sheet-button"
      />
      <ChoiceSheet
        visible={isSheetOpen}
        title={t('pulse.filters.title')}
        choices={filters.map(({ id, label }) => ({
          value: id,
          label,
          note: getPulseTabConfig(id).subtitle,
          icon: TAB_ICONS[id],
          testID: `pulse-filter-option-${id}`,
        }))}
        value={selectedFilter}
        onChange={onChangeFilter}
        onClose={() => setSheetOpen(false)}
        testID="pulse-filter-sheet"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  pills: { flex: 1 },
});
