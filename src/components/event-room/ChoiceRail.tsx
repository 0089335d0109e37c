import { StyleSheet, View } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { Rail } from '@design/layout/Rail';
import { useSelectedInView } from '@design/layout/useSelectedInView';

type ChoiceRailProps<Value> = {
  label: string;
  options: readonly { value: Value; label: string }[];
  value: Value | undefined;
  onChange: (value: Value) => void;
  /** Wraps instead of scrolling to the screen's edges. */
  wrap?: boolean;
};

export function ChoiceRail<Value extends string>({
  label,
  options,
  value,
  onChange,
  wrap,
}: ChoiceRailProps<Value>) {
  const { scroller, selectedRef } = useSelectedInView(value);
  const chips = (
    <View role="radiogroup" aria-label={label} style={[styles.chips, wrap && styles.wrapped]}>
      {options.map((option) => (
        <OvChip
          key={option.value}
          ref={option.value === value ? selectedRef : undefined}
          compact
          role="radio"
          label={option.label}
          selected={option.value === value}
          onPress={() => onChange(option.value)}
        />
      ))}
    </View>
  );
  return wrap ? (
    chips
  ) : (
    <Rail bleeds {...scroller}>
      {chips}
    </Rail>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', gap: 8 },
  wrapped: { flexWrap: 'wrap' },
});
