import { ChoiceRail } from '@design/choices/ChoiceRail';

import { FilterPill } from '@/components/social/FilterPill';
import { useGuidedTourStore } from '@/stores/shell/useGuidedTourStore';

const MIN_END_INSET = 24;

interface PulseFilterPillsProps<Id extends string> {
  options: readonly { id: Id; label: string }[];
  selected: Id;
  onSelect: (id: Id) => void;
  /** The page's side margin. The row extends into it, so that it scrolls from edge to edge. */
  contentPadding?: number;
}

export function PulseFilterPills<Id extends string>({
  options,
  selected,
  onSelect,
  contentPadding = 0,
}: PulseFilterPillsProps<Id>) {
  function select(id: Id) {
    onSelect(id);
    useGuidedTourStore.getState().recordTargetPress('pulse_filters');
  }

  return (
    <ChoiceRail
      role="button"
      choices={options.map(({ id, label }) => ({ value: id, label, testID: `pulse-filter-${id}` }))}
      value={selected}
      onChange={select}
      renderChip={({ selected: active, ...pill }) => <FilterPill {...pill} v41 active={active} />}
      gap={6}
      style={{ marginHorizontal: -contentPadding }}
      contentContainerStyle={{
        paddingLeft: contentPadding,
        paddingRight: contentPadding && Math.max(contentPadding, MIN_END_INSET),
      }}
    />
  );
}
