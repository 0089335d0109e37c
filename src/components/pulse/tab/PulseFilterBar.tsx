import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import type { IconName } from '@design/media/Icon';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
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

/** Categories are chosen in the sheet. One has a pill, the first, only while it is selected. */
export function PulseFilterBar({ selectedFilter, onChangeFilter }: PulseFilterBarProps) {
  const { t } = useAppTranslation();
  const [isSheetOpen, setSheetOpen] = useState(false);
  const filters = getPulseFilterOptions();
  const pills = [
    ...filters.filter(({ id }) => CATEGORY_TABS.includes(id) && id === selectedFilter),
    ...filters.filter(({ id }) => !CATEGORY_TABS.includes(id)),
  ];

  function choose(tab: PulseTabKey) {
    onChangeFilter(tab);
    setSheetOpen(false);
  }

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
      <BottomSheet
        visible={isSheetOpen}
        onClose={() => setSheetOpen(false)}
        title={t('pulse.filters.title')}
        testID="pulse-filter-sheet"
      >
        <ListGroup>
          {filters.map(({ id, label }) => (
            <ListRow
              key={id}
              icon={TAB_ICONS[id]}
              title={label}
              subtitle={getPulseTabConfig(id).subtitle}
              selected={id === selectedFilter}
              onPress={() => choose(id)}
              testID={`pulse-filter-option-${id}`}
            />
          ))}
        </ListGroup>
      </BottomSheet>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  pills: { flex: 1 },
});
