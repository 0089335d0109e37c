import { ScrollView, StyleSheet } from 'react-native';

import { useSelectedInView } from '@design/layout/useSelectedInView';

import { FilterPill } from '@/components/social/FilterPill';
import { useGuidedTourStore } from '@/stores/shell/useGuidedTourStore';

const MIN_END_INSET = 24;

interface PulseFilterPillsProps<Id extends string> {
  options: readonly { id: Id; label: string }[];
  selected: Id;
  onSelect: (id: Id) => void;
  /** The page margin that the row reaches into, so that it scrolls from edge to edge. */
  contentPadding?: number;
}

export function PulseFilterPills<Id extends string>({
  options,
  selected,
  onSelect,
  contentPadding = 0,
}: PulseFilterPillsProps<Id>) {
  const { scroller, selectedRef } = useSelectedInView(selected);
  const inset = contentPadding > 0 && {
    paddingLeft: contentPadding,
    paddingRight: Math.max(contentPadding, MIN_END_INSET),
  };

  function select(id: Id) {
    onSelect(id);
    useGuidedTourStore.getState().recordTargetPress('pulse_filters');
  }

  return (
    <ScrollView
      {...scroller}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={[styles.scroller, { marginHorizontal: -contentPadding }]}
      contentContainerStyle={[styles.pills, inset]}
    >
      {options.map(({ id, label }) => (
        <FilterPill
          key={id}
          ref={id === selected ? selectedRef : undefined}
          v41
          label={label}
          active={id === selected}
          onPress={() => select(id)}
          testID={`pulse-filter-${id}`}
        />
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ scroller: { flexGrow: 0 }, pills: { gap: 6 } });
