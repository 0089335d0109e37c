import type { ComponentProps, ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvChip } from '../buttons/OvChip';
import { Rail } from '../layout/Rail';
import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { SegmentChoice, TabChoice } from './choiceLooks';
import { type ChipChoice, choiceFrameProps, type DrawnChoice, type ChoiceRole, Choices } from './Choices';
import { useSelectedInView } from './useSelectedInView';

const CHIP_REACH = 4;

interface ChoiceRailProps<Item extends ChipChoice> extends Omit<ComponentProps<typeof Rail>, 'role' | 'ref'> {
  choices: readonly Item[];
  value: Item['value'] | undefined;
  onChange: (value: Item['value'], item: Item) => void;
  /** The row's name for screen readers. */
  label?: string;
  look?: 'chips' | 'tabs' | 'segments';
  role?: ChoiceRole;
  /** Divides the row's width among the choices. The row then doesn't scroll. */
  fits?: boolean;
  renderChip?: (chip: DrawnChoice) => ReactElement;
}

export function ChoiceRail<const Item extends ChipChoice>({
  choices,
  value,
  onChange,
  label,
  look = 'chips',
  role = look === 'chips' ? 'radio' : 'tab',
  fits = look === 'segments',
  renderChip = (chip) => <OvChip {...chip} compact />,
  style,
  contentContainerStyle,
  testID,
  ...props
}: ChoiceRailProps<Item>) {
  const styles = useEditionStyles(sheet);
  const { scroller, selectedRef } = useSelectedInView(value);
  const draw = {
    chips: renderChip,
    tabs: (tab: DrawnChoice) => <TabChoice {...tab} style={fits ? styles.equalShare : styles.bareTab} />,
    segments: (segment: DrawnChoice) => <SegmentChoice {...segment} />,
  };
  const frame = { ...choiceFrameProps(role, label), testID };
  const row = (
    <Choices
      choices={choices}
      chosen={[value]}
      role={role}
      onPress={onChange}
      render={draw[look]}
      selectedRef={selectedRef}
    />
  );

  if (fits)
    return (
      <View {...frame} style={[styles.row, look === 'segments' && styles.track, style]}>
        {row}
      </View>
    );
  return (
    <Rail
      gap={look === 'tabs' ? 16 : undefined}
      {...props}
      {...scroller}
      {...frame}
      style={[look === 'chips' && styles.reach, style]}
      contentContainerStyle={[look === 'tabs' ? styles.tabs : styles.reached, contentContainerStyle]}
    >
      {row}
    </Rail>
  );
}

const sheet = StyleSheet.create({
  row: { flexDirection: 'row' },
  equalShare: { flexBasis: 0 },
  // A scroll view clips its content, which would cut off the touch targets of compact chips.
  reach: { marginVertical: -CHIP_REACH },
  reached: { paddingVertical: CHIP_REACH },
  tabs: { flexGrow: 1, paddingHorizontal: 16 },
  bareTab: { paddingHorizontal: 0 },
  track: {
    padding: 3,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
});
